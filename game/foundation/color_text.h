// Colours as saved files have them: "RGBA(0.950, 0.780, 0.640, 1.000)".
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/math.h"

namespace game {

std::string TextOf(engine::Color color);
// Nothing when it can't be read.
std::optional<engine::Color> ColorOf(std::string_view text);

}  // namespace game
