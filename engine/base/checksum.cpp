#include "engine/base/checksum.h"

#include <zlib.h>

namespace engine {

uint32_t Crc32(std::string_view bytes, uint32_t before) {
    return static_cast<uint32_t>(crc32_z(before, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

}  // namespace engine
