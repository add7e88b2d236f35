// The colours of lipsticks, by their numbers.
#pragma once

#include <array>

#include "engine/base/math.h"

namespace game::Characters::LipstickColor {

inline constexpr engine::Color FromBytes(float red, float green, float blue, float alpha = 1) {
    return {red / 255, green / 255, blue / 255, alpha};
}

// The first is that of clean lips.
inline constexpr std::array lipstickColors{
    FromBytes(0, 0, 0, 0),    FromBytes(224, 49, 80), FromBytes(245, 8, 144),  FromBytes(186, 54, 220),
    FromBytes(255, 96, 20),   FromBytes(255, 4, 251), FromBytes(177, 37, 123), FromBytes(57, 96, 223),
    FromBytes(255, 166, 210), FromBytes(129, 23, 6),  FromBytes(247, 255, 36)};

}  // namespace game::Characters::LipstickColor
