// Files that hold something worth keeping.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// A file's bytes, or nothing when there is none or it can't be read; only the latter is logged.
// A pipe may keep it waiting for ever.
std::optional<std::string> ReadFile(const std::filesystem::path& path);

// The same for a file that is kept from run to run. What is no file at all, like a pipe, is set aside.
std::optional<std::string> ReadKeptFile(const std::filesystem::path& path);

// Replaces a file as a whole: a full disk, or an end in the middle, leaves the old file as it was. Says
// whether the new content has reached the disk; what went wrong is logged.
bool WriteFile(const std::filesystem::path& path, std::string_view bytes);

// Puts a folder in the place of another, if there is any, in one step: an end in the middle leaves the old
// one or the new one, whole. Says whether it has reached the disk; what went wrong is logged.
bool ReplaceFolder(const std::filesystem::path& path, const std::filesystem::path& fresh);

// Moves a file that can't be understood out of the way, under a name that is still free, and logs where it
// is. Says whether the way is free now; if not, the file must not be overwritten.
bool SetAside(const std::filesystem::path& path);

}  // namespace engine
