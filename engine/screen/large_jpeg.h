// Photos can be much larger than all that is ever shown.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/math.h"

namespace engine {

// A JPEG file with the same picture at a half, a quarter or an eighth of its size, but not smaller than
// `enough`, whichever way up. All other files come back as they are. Throws std::runtime_error with the
// reason.
std::string SmallerJpeg(std::string_view file, Vec2 enough);

}  // namespace engine
