#include "engine/base/utf8.h"

#include <bit>
#include <cstdint>

namespace engine {

char32_t TakeCharacter(std::string_view& text) {
    const auto first = static_cast<uint8_t>(text[0]);
    text.remove_prefix(1);
    // The first byte begins with a one for each byte of the character, unless it is alone.
    const int length = std::countl_one(first);
    if (length == 0) return first;
    if (length == 1 || length > 4) return 0xfffd;

    char32_t character = first & (0x7f >> length);
    for (int i = 0; i < length - 1; i++) {
        if (i >= static_cast<int>(text.size()) || (text[i] & 0xc0) != 0x80) return 0xfffd;
        character = character << 6 | (text[i] & 0x3f);
    }
    text.remove_prefix(length - 1);
    return character;
}

std::string Lower(std::string_view text) {
    std::string lower(text);
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return lower;
}

}  // namespace engine
