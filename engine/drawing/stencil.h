// Where something shows, by the number of masks that lie there.
#pragma once

#include <cstdint>

namespace engine {

// How the reference must compare with that number. "Less, 0" is inside any mask, "Less, 1" inside two,
// "Greater, 1" outside all.
enum class Compare : uint8_t { Always, Less, Greater };

struct Stencil {
    Compare compare = Compare::Always;
    uint8_t reference = 0;
    bool operator==(const Stencil&) const = default;
};

}  // namespace engine
