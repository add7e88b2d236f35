// The usual CRC-32, as zip and PNG files have it.
#pragma once

#include <cstdint>
#include <string_view>

namespace engine {

// Of all bytes so far, when `before` is the sum of those that came earlier.
uint32_t Crc32(std::string_view bytes, uint32_t before = 0);

}  // namespace engine
