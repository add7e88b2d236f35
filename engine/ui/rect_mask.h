// Lets elements of the interface be seen and touched only inside its rectangle.
#pragma once

#include <optional>

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace engine {

// Holds for all elements below it. It stands upright: one that is turned shows what its upright bounds hold.
class RectMask final : public Component {
 public:
    // What all masks above an object leave of the world; nothing when there is none. An empty rectangle hides
    // all.
    static std::optional<Rect> Around(const SceneObject& object);
};

}  // namespace engine
