// Takes colours apart.
#pragma once

#include "engine/base/math.h"

namespace game {

using namespace engine;

class ColorHandle {
 public:
    // Hue, saturation and lightness, each from 0 to 1.
    static Vec3 RgbToHsl(float r, float g, float b);
};

}  // namespace game
