// Tells the host's bridge who knows other games.
#pragma once

namespace game::PAVEN::MoreGame {

class Initializer {
 public:
    // Once, when the first scene has come.
    static void Init();
};

}  // namespace game::PAVEN::MoreGame
