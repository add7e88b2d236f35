/*
 * Turns a row of the body configuration into a colour with channels from 0 to 1 and a saturation,
 * and compares such colours.
 */
#include "game/characters/face/skin.h"

#include <cmath>
#include <vector>

#include "engine/base/log.h"
#include "game/characters/look/cloth_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/foundation/extensions.h"

namespace game::Characters {

std::optional<Skin> SkinOf(std::string_view bodyColor) {
    const auto row = BodyConfigByte::Instance()->Tem(bodyColor);
    if (!row) {
        LogError("No skin is known for {}", bodyColor);
        return {};
    }
    std::vector<float> rgba = PAVEN::Extensions::ToFloatArray(row->skinColor, ',');
    // Missing channels become 0 and surplus ones are dropped: "255,128,0" gets an alpha of 0.
    rgba.resize(4);
    return Skin{{rgba[0] / 255, rgba[1] / 255, rgba[2] / 255, rgba[3] / 255}, row->SaturationParm};
}

std::optional<Skin> OwnSkinOf(const DeployersGenerator& person) {
    return SkinOf(person.clothDeployer()->npcConfig().BodyColor);
}

bool AreAlike(const Color& a, const Color& b) {
    // About 0.002, so 100 and 100.4 of 255 are alike, but 100 and 101 are not. Alpha is not
    // compared.
    constexpr float step = 0.5f / 255;
    return std::abs(a.r - b.r) < step && std::abs(a.g - b.g) < step && std::abs(a.b - b.b) < step;
}

}  // namespace game::Characters
