#include "game/props/pet_room/custum_action_after_drag_cat_teaser.h"

#include "engine/drawing/mesh_renderer.h"
#include "game/sandbox/objects/renderer_clipper_manager.h"

namespace game::Sandbox {

COMPONENT(CustumActionAfterDragCatTeaser, "CustumActionAfterDragCatTeaser");

void CustumActionAfterDragCatTeaser::OnFirstFrame() { RendererClipperManager::AddClipper(*this); }
void CustumActionAfterDragCatTeaser::OnDestroy() { RendererClipperManager::RemoveClipper(*this); }

void CustumActionAfterDragCatTeaser::StartCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    curPos = object().localPosition();
    _curveEnable = true;
}

void CustumActionAfterDragCatTeaser::OnFrame() {
    // The stick lags behind.
    const Vec2 here = object().localPosition(), back = std::exchange(curPos, here) - here;
    softStickObj->velocityAtBottomPoint = _curveEnable ? back : Vec2(0, 0);
}

Rect CustumActionAfterDragCatTeaser::GetRendererRect() const {
    return softStickObj->Need<MeshRenderer>().worldBounds();
}

void CustumActionAfterDragCatTeaser::Cull(const Rect&, bool valid) {
    if (valid) {
        softStickObj->OnBecameVisible();
    } else {
        softStickObj->OnBecameInvisible();
    }
}

}  // namespace game::Sandbox
