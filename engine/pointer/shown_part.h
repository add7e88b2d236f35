// Tells which part of a collider shows something. Fingers feel a small thing also beside that, but there they
// rather take a neighbour that shows right under them.
#pragma once

#include "engine/scene/scene_object.h"

namespace engine {

class ShownPart final : public Component {
 public:
    // Seen from its object.
    Rect area;
};

}  // namespace engine
