// Every time that the game reads. All of it comes from one source, which a scripted run replaces by steps of
// 1/60 s.
#pragma once

#include <chrono>
#include <cstdint>

namespace engine {

class Clock {
 public:
    // Game seconds since the start; they stretch with the time scale and stand still at scale 0.
    static double Now();
    // Game seconds that the current frame took.
    static float Delta();
    // The same two, whatever the time scale.
    static double UnscaledNow();
    static float UnscaledDelta();
    // Seconds since the start at this very moment, also within a frame.
    static double RealNow();
    // The date and time of day.
    static std::chrono::system_clock::time_point Date();
    // Frames since the start; the first one is 1.
    static int64_t Frame();

    // How fast game time runs: 1 is real time, 0 stands still.
    static float Scale();
    static void Scale(float scale);

    // While one of these lives, something loads in the background, and a stepped clock stands still.
    class Loading {
     public:
        Loading();
        ~Loading();
        Loading(const Loading&) = delete;
        Loading& operator=(const Loading&) = delete;
    };

    // From now on each frame takes exactly this long, as fast as the machine can draw it; 0 follows real time
    // again.
    static void Step(double seconds);
    // Begins a frame. A long stall counts as a short one, so that nothing jumps.
    static void BeginFrame();
    // Back to frame 0, time 0 and scale 1. The step stays.
    static void Reset();
};

// Two times that differ by less than this are the same: sums of 1/60 s are never exact.
inline constexpr double timeSlack = 1e-4;

}  // namespace engine
