// Lets the sounds find their files.
#pragma once

namespace game {

class InitAudio {
 public:
    // Once, before anything sounds.
    static void Init();
};

}  // namespace game
