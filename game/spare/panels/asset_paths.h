// Paths below the folder "Assets", for tools that write there.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace game::Extensions {

// With "/" for each backslash.
std::string FormatPath(std::string_view path);
// From "Assets/" on; nothing when that is not in it.
std::optional<std::string> TryGetAssetPath(std::string_view path);
// Makes the folders of such a path, without the file that it may name. False when it is none.
bool CreateAssetChildFolderIfNotExist(std::string_view path);

}  // namespace game::Extensions
