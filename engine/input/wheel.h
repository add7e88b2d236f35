// The wheel of the mouse.
#pragma once

#include "engine/base/math.h"

namespace engine {

class Wheel {
 public:
    // How many notches it was turned since the last frame; y grows away from the hand.
    static Vec2 turned();
    // Where the mouse was then: screen pixels from the bottom left.
    static Vec2 position();

    // What the mouse reports is seen from the next frame on.
    static void Turn(Vec2 notches, Vec2 position);

    // Takes over what was reported since the last frame. Called once a frame.
    static void Latch();
};

}  // namespace engine
