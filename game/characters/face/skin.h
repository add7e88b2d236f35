// The colour of somebody's skin.
#pragma once

#include <optional>
#include <string_view>

#include "engine/base/math.h"

namespace game::Characters {

using namespace engine;

class DeployersGenerator;

struct Skin {
    Color color;
    float saturation = 0;
};

// That of a row in Config/BodyConfig; nothing when there is no such row.
std::optional<Skin> SkinOf(std::string_view bodyColor);
// The one that a person came with.
std::optional<Skin> OwnSkinOf(const DeployersGenerator& person);

// Colours within half a 255th look the same.
bool AreAlike(const Color& a, const Color& b);

}  // namespace game::Characters
