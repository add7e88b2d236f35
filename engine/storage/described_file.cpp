/*
 * Splits a file into its JSON description and the raw content after it, and joins them again. With
 * a mark of four letters, the description starts at byte 8.
 */
#include "engine/storage/described_file.h"

#include <cstdint>

#include "engine/base/fail.h"

namespace engine {

// Of the description's length, its lowest byte first.
static constexpr size_t lengthBytes = 4;

DescribedFile DescribedFile::Read(std::string_view mark, std::string_view bytes) {
    const size_t begin = mark.size() + lengthBytes;
    if (!bytes.starts_with(mark) || bytes.size() < begin) Fail("it does not begin with {}", mark);
    size_t length = 0;
    // The bytes 44, 1, 0, 0 give 44 + 256 = 300. Without the cast, bytes above 127 could count as
    // negative.
    for (size_t i = 0; i < lengthBytes; i++)
        length |= size_t{static_cast<uint8_t>(bytes[mark.size() + i])} << (8 * i);
    // The check above keeps this subtraction from wrapping.
    if (length > bytes.size() - begin) Fail("its end is missing");
    return {ReadJson(bytes.substr(begin, length)), bytes.substr(begin + length)};
}

std::string DescribedFile::Write(std::string_view mark) const {
    const std::string text = WriteJson(description);
    std::string bytes(mark);
    for (size_t i = 0; i < lengthBytes; i++) bytes += static_cast<char>(text.size() >> (8 * i));
    return bytes.append(text).append(content);
}

}  // namespace engine
