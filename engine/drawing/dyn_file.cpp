#include "engine/drawing/dyn_file.h"

#include <cstdint>
#include <stdexcept>

namespace engine {

namespace {

// The file begins with these letters; then comes the length of the description, its lowest byte first.
constexpr std::string_view mark = "KDYN";
constexpr size_t lengthBytes = 4;

}  // namespace

DynFile DynFile::Read(std::string_view bytes) {
    const size_t begin = mark.size() + lengthBytes;
    if (!bytes.starts_with(mark) || bytes.size() < begin) throw std::runtime_error("it is no packed picture");
    size_t length = 0;
    for (size_t i = 0; i < lengthBytes; i++)
        length |= size_t{static_cast<uint8_t>(bytes[mark.size() + i])} << (8 * i);
    if (length > bytes.size() - begin) throw std::runtime_error("its end is missing");

    DynFile file;
    if (!ReadRecord(file, ReadJson(bytes.substr(begin, length)), "a packed picture"))
        throw std::runtime_error("its description is damaged");
    file.png = bytes.substr(begin + length);
    return file;
}

std::string DynFile::Write() const {
    const std::string description = WriteJson(WriteRecord(*this));
    std::string bytes(mark);
    for (size_t i = 0; i < lengthBytes; i++) bytes += static_cast<char>(description.size() >> (8 * i));
    return bytes.append(description).append(png);
}

}  // namespace engine
