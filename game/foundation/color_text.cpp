#include "game/foundation/color_text.h"

#include <array>
#include <vector>

#include <fmt/format.h>

#include "engine/base/text_parts.h"
#include "game/foundation/string_utils.h"

namespace game {

using engine::Color;

std::string TextOf(Color color) {
    return fmt::format("RGBA({:.3f}, {:.3f}, {:.3f}, {:.3f})", color.r, color.g, color.b, color.a);
}

std::optional<Color> ColorOf(std::string_view text) {
    if (!text.starts_with("RGBA(") || !text.ends_with(')')) return {};
    const std::vector<std::string> parts = engine::Split(text.substr(5, text.size() - 6), ",");
    std::array<float, 4> values{};
    if (parts.size() != values.size()) return {};
    for (size_t i = 0; i < values.size(); i++)
        if (!StringUtils::TryParseFloat(parts[i], values[i])) return {};
    return Color{values[0], values[1], values[2], values[3]};
}

}  // namespace game
