// A board on which things stand side by side: sizes the colliders of the slot beside it.
#pragma once

#include "engine/scene/component.h"

namespace game::Sandbox {

using namespace engine;

// Its object lies in the middle of the board, and has a child "Place".
class Board final : public Component {
 public:
    // How wide it is, and how far above and below it things are let go onto it: a finger right on the board
    // holds a toy by its middle, so that its foot is lower.
    float width = 2, room = 1.2f, below = 1;
    // What is let go lower than that below the foot of the furniture lies on the floor before it.
    float before = 0.2f;

    FIELDS(width, room, below, before)

    void OnCreate() override;
};

}  // namespace game::Sandbox
