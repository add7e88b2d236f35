// How the light of a page is drawn.
#pragma once

#include <cstdint>

#include "engine/base/math.h"
#include "engine/scene/fields.h"

namespace game {

using namespace engine;

struct PassParameters {
    // How many pixels the pictures of the lamps' light have. The width follows the view.
    int Width = 0, Height = 270;
    // The layers on which lamps shine.
    uint32_t layerMask = ~0u;

    // Multiplies all colours of the world: white by day, darker by night.
    Color globalLightColor{0.7f, 0.7f, 0.7f, 1};
    // How much of the lamps' light is added to it.
    float lightDensity = 0.8f;

    // How a picture by itself is blended with its light: see Material. These multiply it.
    int srcOpt = 0, dstOpt = 3;

    // Lets bright lamps glow beyond their own light.
    bool enableBloom = false;
    int iterations = 4;
    float intensity = 4, threshold = 1, softThreshold = 0.5f;

    // Softens the edges of the light.
    bool enableBlur = false;
    float blurStrength = 1, blurStep = 1;

    FIELDS(Width, Height, layerMask, globalLightColor, lightDensity, srcOpt, dstOpt, enableBloom, iterations,
           intensity, threshold, softThreshold, enableBlur, blurStrength, blurStep)

    bool operator==(const PassParameters&) const = default;

    // From where on light glows: not at once, but along a soft knee.
    Vec4 Filter() const;
    // The intensity as a screen shows it.
    float GammaToLinearSpaceIntensity() const;
};

}  // namespace game
