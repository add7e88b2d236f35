/*
 * Turns red, green and blue, each from 0 to 1, into hue, saturation and lightness; a grey has no
 * hue and gets 0 for it.
 */
#include "game/spare/frame/helpers/color_handle.h"

#include <algorithm>

namespace game {

Vec3 ColorHandle::RgbToHsl(float r, float g, float b) {
    const auto [min, max] = std::minmax({r, g, b});
    const float l = (max + min) / 2;
    const float d = max - min;
    if (d == 0) return {0, 0, l};

    const float s = l < 0.5f ? d / (max + min) : d / (2 - max - min);
    const auto distance = [&](float part) { return ((max - part) / 6 + d / 2) / d; };
    // For (0.2, 0.4, 0.6) blue is the largest, so h = 0.667 + 0.583 - 0.667 = 0.583, with s = 0.5
    // and l = 0.4.
    float h = r == max   ? distance(b) - distance(g)
              : g == max ? 1 / 3.0f + distance(r) - distance(b)
                         : 2 / 3.0f + distance(g) - distance(r);
    // A red with more blue than green comes out below 0: (1, 0, 0.5) gives -0.083, which becomes
    // 0.917.
    if (h < 0) h += 1;
    if (h > 1) h -= 1;
    return {h, s, l};
}

}  // namespace game
