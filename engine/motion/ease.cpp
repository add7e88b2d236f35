#include "engine/motion/ease.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

// How much a Back ease goes too far: a tenth of the way.
constexpr float overshoot = 1.70158f;
// Odd, so that the last one arrives at the end.
constexpr float flashes = 3;

constexpr float quarterTurn = std::numbers::pi_v<float> / 2;

float InBack(float t) { return t * t * ((overshoot + 1) * t - overshoot); }

}  // namespace

float Eased(Ease ease, float t) {
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    const float left = 1 - t;
    switch (ease) {
        case Ease::Linear:
            return t;
        case Ease::InSine:
            return 1 - std::cos(t * quarterTurn);
        case Ease::OutSine:
            return std::sin(t * quarterTurn);
        case Ease::InQuad:
            return t * t;
        case Ease::OutQuad:
            return 1 - left * left;
        case Ease::InCubic:
            return t * t * t;
        case Ease::OutCubic:
            return 1 - left * left * left;
        case Ease::InQuint:
            return t * t * t * t * t;
        case Ease::InBack:
            return InBack(t);
        case Ease::OutBack:
            return 1 - InBack(left);
        case Ease::Flash:
            return 1 - std::abs(1 - std::fmod(t * flashes, 2.0f));
    }
    return t;
}

}  // namespace engine
