// Reads the tables that are needed early, one in each frame, so that no frame waits for all.
#pragma once

namespace game {

class InitConfigTable {
 public:
    // Called once, when the first scene has come and the player's language is known.
    static void Init();
};

}  // namespace game
