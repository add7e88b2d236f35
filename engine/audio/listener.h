// Who hears the game.
#pragma once

namespace engine {

class Listener {
 public:
    // How loud everything is together: 0 is silence, 1 is as loud as the sounds themselves.
    static inline float volume = 1;
};

}  // namespace engine
