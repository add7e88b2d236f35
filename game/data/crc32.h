// Adds up the CRC-32 of what is read piece by piece.
#pragma once

#include <cstdint>
#include <istream>
#include <span>

namespace game::PVLibraryTarnAssetBundle {

class CRC32 {
 public:
    // The sum so far.
    uint32_t crc() const { return crc_; }
    // Goes on with the whole stream; start anew with ClearCrc.
    uint32_t Compute(std::istream& stream);
    void Accumulate(std::span<const char> buffer, size_t offset, size_t count);
    void ClearCrc() { crc_ = 0; }

    static uint32_t GetBit(int bit, uint32_t value) { return value >> bit & 1; }
    static void SetBit(int bit, uint32_t& value, bool set) {
        value = (value & ~(1u << bit)) | uint32_t{set} << bit;
    }

 private:
    uint32_t crc_ = 0;
};

}  // namespace game::PVLibraryTarnAssetBundle
