#include "game/frame/helpers/memory_watch_dog.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <limits>

#include <unistd.h>

#include "engine/base/clock.h"
#include "game/foundation/kept.h"

namespace game {

COMPONENT(MemoryWatchDog, "MemoryWatchDog");

namespace {

// All that the process holds, with the pictures that lie in the same memory.
float UsedMegabytes() {
    std::ifstream file("/proc/self/statm");
    double total = 0, resident = 0;
    file >> total >> resident;
    return static_cast<float>(resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / MemoryWatchDog::Mb);
}

float DeviceMegabytes() {
    return static_cast<float>(static_cast<double>(sysconf(_SC_PHYS_PAGES)) *
                              static_cast<double>(sysconf(_SC_PAGESIZE)) / MemoryWatchDog::Mb);
}

bool AlmostEqual(float a, float b) {
    const float slack =
        std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * std::numeric_limits<float>::denorm_min());
    return std::abs(a - b) < slack;
}

}  // namespace

void MemoryWatchDog::CreateIfNotExist() { FindOrKeep<MemoryWatchDog>("[MemoryWatchDog]"); }

void MemoryWatchDog::OnFrame() {
    if (Clock::Frame() % sampleOffset == 0) Check(UsedMegabytes(), DeviceMegabytes());
}

void MemoryWatchDog::Check(float usedMegabytes, float deviceMegabytes) {
    curUsedMemory = usedMegabytes;
    systemMemory = deviceMegabytes;
    if (curUsedMemory / systemMemory < overLimit || AlmostEqual(curUsedMemory, preOveredMemory)) return;
    preOveredMemory = curUsedMemory;
    if (onLowMemory) onLowMemory();
}

}  // namespace game
