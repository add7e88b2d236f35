/*
 * Runs a stream through the CRC in blocks of 4096 bytes, each going on from the sum that crc_
 * holds.
 */
#include "game/data/crc32.h"

#include <string_view>

#include "engine/base/checksum.h"

namespace game::PVLibraryTarnAssetBundle {

uint32_t CRC32::Compute(std::istream& stream) {
    char buffer[4096];
    do {
        stream.read(buffer, sizeof buffer);
        // The last block is usually short, so only the bytes that came are added.
        Accumulate(buffer, 0, static_cast<size_t>(stream.gcount()));
    } while (stream);
    return crc();
}

void CRC32::Accumulate(std::span<const char> buffer, size_t offset, size_t count) {
    const std::span part = buffer.subspan(offset, count);
    crc_ = engine::Crc32({part.data(), part.size()}, crc_);
}

}  // namespace game::PVLibraryTarnAssetBundle
