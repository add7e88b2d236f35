/*
 * Samples the used memory every sampleOffset frames and calls onLowMemory when its share of the
 * device's memory reaches overLimit. The last value told is remembered, so an unchanged reading
 * stays quiet.
 */
#include "game/frame/helpers/memory_watch_dog.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/app/machine.h"
#include "engine/base/clock.h"
#include "game/foundation/kept.h"

namespace game {

COMPONENT(MemoryWatchDog, "MemoryWatchDog");

namespace {

bool AlmostEqual(float a, float b) {
    // The slack grows with the values: near 1000 megabytes, readings less than about 0.001 apart
    // count as equal.
    const float slack =
        std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * std::numeric_limits<float>::denorm_min());
    return std::abs(a - b) < slack;
}

}  // namespace

void MemoryWatchDog::CreateIfNotExist() { FindOrKeep<MemoryWatchDog>("[MemoryWatchDog]"); }

void MemoryWatchDog::OnFrame() {
    if (Clock::Frame() % sampleOffset == 0) Check(Machine::usedMemory(), Machine::memory());
}

void MemoryWatchDog::Check(float usedMegabytes, float deviceMegabytes) {
    curUsedMemory = usedMegabytes;
    systemMemory = deviceMegabytes;
    if (curUsedMemory / systemMemory < overLimit || AlmostEqual(curUsedMemory, preOveredMemory)) return;
    preOveredMemory = curUsedMemory;
    if (onLowMemory) onLowMemory();
}

}  // namespace game
