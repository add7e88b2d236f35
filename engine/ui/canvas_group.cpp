/*
 * Joins what all enabled groups say, from the object itself up to the root.
 */
#include "engine/ui/canvas_group.h"

#include "engine/scene/scene_object.h"

namespace engine {

COMPONENT(CanvasGroup, "Engine.CanvasGroup");

CanvasGroup::Effect CanvasGroup::On(const SceneObject& object) {
    Effect all;
    for (const SceneObject* at = &object; at; at = at->parent()) {
        const auto* group = at->Get<CanvasGroup>();
        if (!group || !group->enabled()) continue;
        // Alphas multiply, so 0.5 inside 0.5 gives 0.25; for the flags, one false is enough.
        all.alpha *= group->alpha_;
        all.interactable &= group->interactable;
        all.blocksTouches &= group->blocksTouches;
    }
    return all;
}

}  // namespace engine
