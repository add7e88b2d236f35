#include "engine/base/encoding.h"

#include <codecvt>
#include <cstdint>
#include <locale>

#include "engine/base/utf8.h"

namespace engine {

std::string Decode(const std::string& bytes, Encoding encoding) {
    std::string text = bytes;
    if (encoding == Encoding::Unicode) {
        std::u16string units;
        for (size_t i = 0; i + 1 < bytes.size(); i += 2)
            units += static_cast<char16_t>(static_cast<uint8_t>(bytes[i]) | static_cast<uint8_t>(bytes[i + 1])
                                                                                << 8);
        text = std::wstring_convert<std::codecvt_utf8_utf16<char16_t>, char16_t>("").to_bytes(units);
    }
    return text.starts_with(byteOrderMark) ? text.substr(byteOrderMark.size()) : text;
}

}  // namespace engine
