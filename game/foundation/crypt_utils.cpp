#include "game/foundation/crypt_utils.h"

#include <array>
#include <bit>
#include <cmath>
#include <cstdint>

#include <fmt/core.h>

#include "engine/base/checksum.h"

namespace game::PAVEN {

namespace {

// RFC 1321 calls them A, B, C and D.
using Digest = std::array<uint32_t, 4>;

uint32_t ReadWord(std::string_view bytes, size_t at) {
    uint32_t word = 0;
    for (size_t i = 0; i < 4; i++) word |= uint32_t{static_cast<uint8_t>(bytes[at + i])} << (8 * i);
    return word;
}

void AddBlock(Digest& digest, std::string_view block) {
    static constexpr int turns[4][4] = {{7, 12, 17, 22}, {5, 9, 14, 20}, {4, 11, 16, 23}, {6, 10, 15, 21}};
    static const auto sines = [] {
        std::array<uint32_t, 64> all;
        for (int i = 0; i < 64; i++)
            all[i] = static_cast<uint32_t>(std::abs(std::sin(i + 1.0)) * 4294967296.0);
        return all;
    }();

    auto [a, b, c, d] = digest;
    for (uint32_t i = 0; i < 64; i++) {
        uint32_t mix = 0, word = 0;
        switch (i / 16) {
            case 0:
                mix = (b & c) | (~b & d), word = i;
                break;
            case 1:
                mix = (b & d) | (c & ~d), word = 5 * i + 1;
                break;
            case 2:
                mix = b ^ c ^ d, word = 3 * i + 5;
                break;
            case 3:
                mix = c ^ (b | ~d), word = 7 * i;
                break;
        }
        const uint32_t sum = a + mix + sines[i] + ReadWord(block, word % 16 * 4);
        a = d, d = c, c = b, b += std::rotl(sum, turns[i / 16][i % 4]);
    }
    digest = {digest[0] + a, digest[1] + b, digest[2] + c, digest[3] + d};
}

}  // namespace

std::string CryptUtils::Md5(std::string_view bytes) {
    constexpr size_t blockSize = 64;
    Digest digest{0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476};

    // The last blocks hold what is left, a mark, and the length in bits.
    const uint64_t bits = uint64_t{bytes.size()} * 8;
    for (; bytes.size() >= blockSize; bytes.remove_prefix(blockSize)) AddBlock(digest, bytes);
    std::string rest(bytes);
    rest += '\x80';
    while (rest.size() % blockSize != blockSize - 8) rest += '\0';
    for (int i = 0; i < 8; i++) rest += static_cast<char>(bits >> (8 * i));
    for (size_t at = 0; at < rest.size(); at += blockSize)
        AddBlock(digest, std::string_view(rest).substr(at));

    std::string text;
    for (const uint32_t word : digest)
        for (int i = 0; i < 4; i++) text += fmt::format("{:02X}", word >> (8 * i) & 0xFF);
    return text;
}

int32_t CryptUtils::CRC32(std::string_view bytes) { return static_cast<int32_t>(engine::Crc32(bytes)); }

}  // namespace game::PAVEN
