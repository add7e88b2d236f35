// Eases that are drawn by hand, by name. They lie in the package's folder "AnimationCurves".
#pragma once

#include <string_view>
#include <vector>

#include "engine/motion/curve.h"

namespace game {

using namespace engine;

using AnimationCurveAsset = Curve;

class TweenCurveUtils {
 public:
    static const std::vector<Ref<AnimationCurveAsset>>& CurveAssets();
    // Null when there is none.
    static Ref<AnimationCurveAsset> Get(std::string_view name);
};

}  // namespace game
