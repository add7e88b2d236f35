// Whole numbers in texts that come from outside.
#pragma once

#include <charconv>
#include <stdexcept>
#include <string>
#include <string_view>

namespace game::PAVEN {

// Throws std::runtime_error when the text is anything else.
inline int Decimal(std::string_view text) {
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size())
        throw std::runtime_error("\"" + std::string(text) + "\" is no whole number");
    return number;
}

}  // namespace game::PAVEN
