// Tells which part of a collider shows something. Fingers feel a small thing also beside that, but there they
// rather take a neighbour that shows right under them, or nearer to them.
#pragma once

#include "engine/scene/scene_object.h"

namespace engine {

class ShownPart final : public Component {
 public:
    // Seen from its object.
    Rect area;

    // Where it is in the world.
    Rect bounds() const;
    // From a point in the world; 0 when the point lies in it.
    float DistanceTo(Vec2 point) const;
};

}  // namespace engine
