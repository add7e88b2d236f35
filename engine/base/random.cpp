#include "engine/base/random.h"

#include <cmath>
#include <random>

namespace engine {

namespace {

uint64_t state = std::random_device{}();

// SplitMix64: one number of state, and the same sequence on every machine, unlike the standard library's
// ranges.
uint64_t Next() {
    uint64_t mixed = state += 0x9e3779b97f4a7c15;
    mixed = (mixed ^ (mixed >> 30)) * 0xbf58476d1ce4e5b9;
    mixed = (mixed ^ (mixed >> 27)) * 0x94d049bb133111eb;
    return mixed ^ (mixed >> 31);
}

}  // namespace

void Random::Seed(uint64_t seed) { state = seed; }

int Random::Int(int from, int to) {
    if (to <= from) return from;
    uint64_t count = static_cast<uint64_t>(int64_t{to} - from);
    return static_cast<int>(from + static_cast<int64_t>(((Next() >> 32) * count) >> 32));
}

float Random::Float(float a, float b) {
    constexpr double steps = (1 << 24) - 1;
    return static_cast<float>(std::lerp(double{a}, double{b}, static_cast<double>(Next() >> 40) / steps));
}

}  // namespace engine
