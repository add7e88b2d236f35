// Whole numbers in texts that come from outside.
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/base/numbers.h"

namespace game::PAVEN {

// Throws std::runtime_error when the text is anything else.
inline int Decimal(std::string_view text) {
    if (const auto number = engine::ReadNumber<int>(text)) return *number;
    throw std::runtime_error("\"" + std::string(text) + "\" is no whole number");
}

}  // namespace game::PAVEN
