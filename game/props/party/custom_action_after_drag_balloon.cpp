#include "game/props/party/custom_action_after_drag_balloon.h"

#include "game/sandbox/objects/renderer_clipper_manager.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

COMPONENT(CustomActionAfterDragBalloon, "CustomActionAfterDragBalloon");

void CustomActionAfterDragBalloon::OnFirstFrame() { RendererClipperManager::AddClipper(*this); }
void CustomActionAfterDragBalloon::OnDestroy() { RendererClipperManager::RemoveClipper(*this); }

void CustomActionAfterDragBalloon::BeginDrag(bool begins) const {
    for (const Ref<HardStick>& stick : Sticks) stick->BeginDrag = begins;
}

Rect CustomActionAfterDragBalloon::GetRendererRect() const {
    return Need<SandboxObject>().mainSlot()->eventCollider()->bounds();
}

void CustomActionAfterDragBalloon::Cull(const Rect&, bool valid) {
    for (const Ref<HardStick>& stick : Sticks) {
        if (valid) {
            stick->OnBecameVisible();
        } else {
            stick->OnBecameInvisible();
        }
    }
}

}  // namespace game::Sandbox
