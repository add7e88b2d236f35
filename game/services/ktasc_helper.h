// What the makers learn of how the game is played: KTASCHelper::Track("leave", {"P003", 12.5}).
#pragma once

#include <string_view>
#include <vector>

#include "engine/base/value.h"

namespace game {

class KTASCHelper {
 public:
    // Pages are given by their names. Nobody listens yet.
    static void Track(std::string_view /*eventName*/, const std::vector<engine::Value>& /*parameters*/ = {}) {
    }
};

class InitSC {
 public:
    // Starts the statistics, once. There are none yet.
    static void Initialize() {}
};

}  // namespace game
