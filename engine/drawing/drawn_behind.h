// Lets the sorting group on its object be drawn behind all that stands beside the group around it, and not
// within that: wings, where people stand so close together that they would hide their neighbours' faces.
#pragma once

#include "engine/scene/scene_object.h"

namespace engine {

class DrawnBehind final : public Component {
 public:
    static bool Is(const SceneObject& group) {
        const auto* mark = group.Get<DrawnBehind>();
        return mark && mark->running();
    }
};

// Lets it belong to none of the groups around it, but have its own place among all: signs that are to be seen
// before whatever stands there. Fingers don't feel them.
class DrawnApart final : public Component {
 public:
    static bool Is(const SceneObject& group) {
        const auto* mark = group.Get<DrawnApart>();
        return mark && mark->running();
    }
};

}  // namespace engine
