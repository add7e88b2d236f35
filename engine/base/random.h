// Chance. The same seed gives the same run; without one, each run is different.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>

namespace engine {

class Random {
 public:
    static void Seed(uint64_t seed);
    // A whole number from `from` up to, but not including, `to`. An empty range gives `from`.
    static int Int(int from, int to);
    // Any number between the two, in whichever order they come.
    static float Float(float a, float b);

    // One of a list that is not empty.
    template <class List>
    static auto& Pick(List& list) {
        return list[static_cast<size_t>(Int(0, static_cast<int>(list.size())))];
    }
};

}  // namespace engine
