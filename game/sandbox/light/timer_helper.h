// A small stopwatch, which games that stand still don't hold up.
#pragma once

#include "engine/base/clock.h"

namespace game {

class TimerHelper {
 public:
    // It runs from now on.
    static TimerHelper Create() { return {}; }

    double GetMillisecs() const { return (engine::Clock::RealNow() - time) * 1000; }
    void Reset() { time = engine::Clock::RealNow(); }

 private:
    double time = engine::Clock::RealNow();
};

}  // namespace game
