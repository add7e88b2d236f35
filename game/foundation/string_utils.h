// Numbers in texts, written the English way whatever the machine's language: " (1,234.5e2) " is one, too.
#pragma once

#include <string_view>

namespace game {

class StringUtils {
 public:
    // False, and 0, when the text is no number.
    static bool TryParseFloat(std::string_view text, float& number);
    static bool TryParseDouble(std::string_view text, double& number);
    static bool TryParseInt(std::string_view text, int& number);
};

}  // namespace game
