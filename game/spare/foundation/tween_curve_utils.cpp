/*
 * Loads the curves at the first request and afterwards searches the list kept in memory.
 */
#include "game/spare/foundation/tween_curve_utils.h"

#include <filesystem>

namespace game {

const std::vector<Ref<AnimationCurveAsset>>& TweenCurveUtils::CurveAssets() {
    static std::vector<Ref<AnimationCurveAsset>> curveAssets;
    // While nothing has been found, the next call looks again.
    if (curveAssets.empty()) {
        for (const std::string& path : Resources::PathsBelow<AnimationCurveAsset>("AnimationCurves"))
            if (auto curve = Resources::Load<AnimationCurveAsset>(path)) curveAssets.push_back(curve);
    }
    return curveAssets;
}

Ref<AnimationCurveAsset> TweenCurveUtils::Get(std::string_view name) {
    // The folder and the extension don't count: "AnimationCurves/Soft.asset" answers to "Soft". Of
    // two with one name, the first in the list wins.
    for (const Ref<AnimationCurveAsset>& curve : CurveAssets())
        if (std::filesystem::path(curve->path).stem() == name) return curve;
    return nullptr;
}

}  // namespace game
