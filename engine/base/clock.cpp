#include "engine/base/clock.h"

#include <algorithm>
#include <atomic>
#include <utility>

namespace engine {

namespace {

using std::chrono::steady_clock;
using std::chrono::system_clock;
using Seconds = std::chrono::duration<double>;

// What a frame counts at most: after a stall everything goes on from where it stood.
constexpr double longestFrame = 0.1;

int64_t frame = 0;
double now = 0;
double delta = 0;
// Other threads read it for their log lines.
std::atomic<double> unscaledNow = 0;
double unscaledDelta = 0;
float scale = 1;

// Real time: when the start was, and when the current frame began.
steady_clock::time_point start = steady_clock::now();
steady_clock::time_point frameStart = start;

// Stepped time: 0 while it follows real time.
double step = 0;
double steppedReal = 0;
system_clock::time_point steppedDate;
int loading = 0;

// How long the frame that ends now took.
double TakeFrameTime() {
    if (step > 0) {
        double passed = loading > 0 ? 0 : step;
        steppedReal += passed;
        steppedDate += std::chrono::duration_cast<system_clock::duration>(Seconds(passed));
        return passed;
    }
    steady_clock::time_point before = std::exchange(frameStart, steady_clock::now());
    return std::min(Seconds(frameStart - before).count(), longestFrame);
}

}  // namespace

double Clock::Now() { return now; }

float Clock::Delta() { return static_cast<float>(delta); }

double Clock::UnscaledNow() { return unscaledNow; }

float Clock::UnscaledDelta() { return static_cast<float>(unscaledDelta); }

double Clock::RealNow() { return step > 0 ? steppedReal : Seconds(steady_clock::now() - start).count(); }

system_clock::time_point Clock::Date() { return step > 0 ? steppedDate : system_clock::now(); }

int64_t Clock::Frame() { return frame; }

float Clock::Scale() { return scale; }

void Clock::Scale(float newScale) { scale = newScale; }

Clock::Loading::Loading() { loading++; }

Clock::Loading::~Loading() { loading--; }

void Clock::Step(double seconds) {
    // Both kinds of time go on from where the other one stood.
    steppedReal = RealNow();
    steppedDate = Date();
    frameStart = steady_clock::now();
    start = frameStart - std::chrono::duration_cast<steady_clock::duration>(Seconds(steppedReal));
    step = seconds;
}

void Clock::BeginFrame() {
    frame++;
    unscaledDelta = TakeFrameTime();
    unscaledNow = unscaledNow + unscaledDelta;
    delta = unscaledDelta * scale;
    now += delta;
}

void Clock::Reset() {
    frame = 0;
    now = delta = unscaledDelta = steppedReal = 0;
    unscaledNow = 0;
    scale = 1;
    start = frameStart = steady_clock::now();
}

}  // namespace engine
