#include "engine/network/escape.h"

#include <cctype>

#include <fmt/core.h>

namespace engine {

namespace {

std::string Escape(std::string_view text, std::string_view plainSigns) {
    std::string escaped;
    for (const unsigned char letter : text) {
        const bool plain = letter < 0x80 && (std::isalnum(letter) || plainSigns.find(letter) != text.npos);
        escaped += plain ? std::string(1, static_cast<char>(letter)) : fmt::format("%{:02X}", letter);
    }
    return escaped;
}

int HexDigit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    const char small = static_cast<char>(c | 0x20);
    return small >= 'a' && small <= 'f' ? small - 'a' + 10 : -1;
}

}  // namespace

std::string EscapeForLink(std::string_view text) { return Escape(text, "-._~"); }

std::string EscapePath(std::string_view path) { return Escape(path, "-._~/"); }

std::string Unescape(std::string_view text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); i++) {
        const int high = text[i] == '%' && i + 2 < text.size() ? HexDigit(text[i + 1]) : -1;
        const int low = high >= 0 ? HexDigit(text[i + 2]) : -1;
        plain += low >= 0 ? static_cast<char>(high * 16 + low) : text[i];
        if (low >= 0) i += 2;
    }
    return plain;
}

}  // namespace engine
