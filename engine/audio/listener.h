// Who hears the game.
#pragma once

#include "engine/base/math.h"

namespace engine {

class Listener {
 public:
    // How loud everything is together: 0 is silence, 1 is as loud as the sounds themselves.
    static inline float volume = 1;

    // How much is heard of what sounds at that place of the world: all of it up to the near distance from the
    // middle of the main camera's picture, then evenly less, and nothing beyond the far one.
    static float Hears(Vec2 place, float near, float far);
};

}  // namespace engine
