/*
 * Derives from the bloom settings the numbers for a soft threshold and a linear intensity, using
 * the sRGB curve.
 */
#include "game/sandbox/light/pass_parameters.h"

#include <cmath>

namespace game {

Vec4 PassParameters::Filter() const {
    const float knee = threshold * softThreshold;
    // A threshold of 1 with a softness of 0.5 gives about {1, 0.5, 1, 0.5}. The small addend
    // prevents a division by zero without a knee.
    return {threshold, threshold - knee, 2 * knee, 0.25f / (knee + 0.00001f)};
}

float PassParameters::GammaToLinearSpaceIntensity() const {
    return intensity <= 0.04045f ? intensity / 12.92f : std::pow((intensity + 0.055f) / 1.055f, 2.4f);
}

}  // namespace game
