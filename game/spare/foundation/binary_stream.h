// Plain values as bytes, one after the other: numbers with the lowest byte first, texts in UTF-8 behind their
// length.
#pragma once

#include <cstdint>
#include <cstring>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>

namespace game {

class BinaryWriter {
 public:
    std::string bytes;

    template <class Number>
    requires std::is_arithmetic_v<Number>
    void Write(Number value) { bytes.append(reinterpret_cast<const char*>(&value), sizeof value); }
    // Seven bits of the length a byte; the highest bit says that more follow.
    void Write(std::string_view text) {
        size_t length = text.size();
        for (; length >= 0x80; length >>= 7) Write(static_cast<uint8_t>(length | 0x80));
        Write(static_cast<uint8_t>(length));
        bytes += text;
    }
    void Write(const char* text) { Write(std::string_view(text)); }
};

class BinaryReader {
 public:
    // The bytes have to outlive it.
    explicit BinaryReader(std::string_view bytes) : rest_(bytes) {}

    // Both throw std::out_of_range when the bytes end too early.
    template <class Number>
    requires std::is_arithmetic_v<Number> Number Read() {
        const std::string_view taken = Take(sizeof(Number));
        if constexpr (std::is_same_v<Number, bool>) return taken[0] != 0;
        Number value;
        std::memcpy(&value, taken.data(), sizeof value);
        return value;
    }
    std::string ReadString() {
        uint64_t length = 0;
        for (int shift = 0;; shift += 7) {
            const auto byte = Read<uint8_t>();
            length |= uint64_t{byte & 0x7Fu} << shift;
            if (byte < 0x80) break;
            if (shift == 28) throw std::out_of_range("A text's length is damaged");
        }
        return std::string(Take(length));
    }

 private:
    std::string_view Take(size_t size) {
        if (size > rest_.size()) throw std::out_of_range("The data end too early");
        const std::string_view taken = rest_.substr(0, size);
        rest_.remove_prefix(size);
        return taken;
    }

    std::string_view rest_;
};

}  // namespace game
