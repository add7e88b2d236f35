#include "game/sandbox/objects/skeleton_renderer_clipper.h"

#include <optional>

#include "engine/skeleton/skeleton_body.h"
#include "game/sandbox/objects/renderer_clipper_manager.h"

namespace game::Sandbox {

COMPONENT(SkeletonRendererClipper, "Sandbox.SkeletonRendererClipper");

void SkeletonRendererClipper::OnFirstFrame() {
    for (SkeletonRenderer* each : object().GetAllBelow<SkeletonRenderer>(Search::InactiveToo))
        renderers_.emplace_back(each);
    RendererClipperManager::AddClipper(*this);
}

void SkeletonRendererClipper::OnDestroy() { RendererClipperManager::RemoveClipper(*this); }

Rect SkeletonRendererClipper::GetRendererRect() const {
    std::optional<Rect> all;
    for (const Ref<SkeletonRenderer>& each : renderers_) {
        const Rect drawn = each ? each->worldBounds() : Rect();
        if (drawn.size() != Vec2(0, 0)) all = all ? all->With(drawn) : drawn;
    }
    return all.value_or(Rect());
}

void SkeletonRendererClipper::Cull(const Rect&, bool valid) {
    if (auto* body = object().Get<SkeletonBody>()) body->updating = valid;
}

}  // namespace game::Sandbox
