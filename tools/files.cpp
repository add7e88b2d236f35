#include "tools/files.h"

#include <fstream>
#include <functional>
#include <stdexcept>

#include <fmt/core.h>

std::string ReadBytes(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    std::string bytes(file ? std::filesystem::file_size(path) : 0, '\0');
    if (!file.read(bytes.data(), static_cast<std::streamsize>(bytes.size())))
        throw std::runtime_error(path.string() + " can't be read");
    return bytes;
}

void WriteBytes(const std::filesystem::path& path, std::string_view bytes) {
    std::ofstream file(path, std::ios::binary);
    file << bytes;
    if (!file.flush()) throw std::runtime_error(path.string() + " can't be written");
}

std::string Fingerprint(std::string_view bytes) {
    return fmt::format("{:x}", std::hash<std::string_view>()(bytes));
}
