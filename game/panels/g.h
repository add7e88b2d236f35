// Short waits, and the date as a text.
#pragma once

#include <string>

#include "engine/motion/routine.h"

namespace game::Shell {

using namespace engine;

// co_await G::HalfSeconds;
struct G {
    static constexpr Seconds QuarterSeconds{0.25}, HalfSeconds{0.5}, OneSecond{1}, TwoSeconds{2},
        ThreeSeconds{3}, FiveSeconds{5}, TenSeconds{10};

    // "2024-3-7", and "2024-3-7-15-4-9" with the time of day.
    static std::string GetDateString();
    static std::string GetTimeString();
};

}  // namespace game::Shell
