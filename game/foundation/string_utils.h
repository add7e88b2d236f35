// Numbers in texts, written the English way whatever the machine's language: " (1,234.5e2) " is one, too.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

namespace game {

class StringUtils {
 public:
    // False, and 0, when the text is no number.
    static bool TryParseFloat(std::string_view text, float& number);
    static bool TryParseDouble(std::string_view text, double& number);
    static bool TryParseInt(std::string_view text, int& number);
    // "0.1,-0.25|15" has three. Nothing unless there are as many as expected, and all can be read.
    static std::optional<std::vector<float>> Numbers(std::string_view text, size_t count);
};

}  // namespace game
