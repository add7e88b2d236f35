// Property lists: records, lists, texts and numbers in XML.
#pragma once

#include <string_view>

#include "engine/base/value.h"

namespace engine {

// Dates and data stay the text that stands there. Throws std::runtime_error with the reason when it is none.
Value ReadPropertyList(std::string_view text);

}  // namespace engine
