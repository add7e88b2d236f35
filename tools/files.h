// Files that can be made again: read and written plainly, without care for a loss of power.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// Both throw std::runtime_error with the path.
std::string ReadBytes(const std::filesystem::path& path);
void WriteBytes(const std::filesystem::path& path, std::string_view bytes);

// A short text that changes with the bytes.
std::string Fingerprint(std::string_view bytes);
