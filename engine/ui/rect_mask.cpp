#include "engine/ui/rect_mask.h"

#include <glm/common.hpp>

#include "engine/scene/scene_object.h"
#include "engine/ui/ui_rect.h"

namespace engine {

COMPONENT(RectMask, "Engine.RectMask");

std::optional<Rect> RectMask::Around(const SceneObject& object) {
    std::optional<Rect> left;
    for (const SceneObject* at = &object; at; at = at->parent()) {
        const auto* mask = at->Get<RectMask>();
        if (!mask || !mask->enabled()) continue;
        const Rect shown = BoundsOf(UiRect::Of(mask->object()).corners());
        left = left ? Rect{glm::max(left->min, shown.min), glm::min(left->max, shown.max)} : shown;
    }
    return left;
}

}  // namespace engine
