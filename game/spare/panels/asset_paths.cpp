/*
 * Brings paths into one form, cuts them down to the part from "Assets/" on, and makes the folders
 * for them. That part is relative, so the folders arise below the working directory.
 */
#include "game/spare/panels/asset_paths.h"

#include <algorithm>
#include <filesystem>

namespace game::Extensions {

std::string FormatPath(std::string_view path) {
    std::string formatted(path);
    std::ranges::replace(formatted, '\\', '/');
    return formatted;
}

std::optional<std::string> TryGetAssetPath(std::string_view path) {
    const std::string formatted = FormatPath(path);
    // "D:\Game\Assets\Art\a.png" becomes "Assets/Art/a.png".
    const size_t begin = formatted.find("Assets/");
    if (begin == formatted.npos) return {};
    return formatted.substr(begin);
}

bool CreateAssetChildFolderIfNotExist(std::string_view path) {
    const std::optional<std::string> asset = TryGetAssetPath(path);
    if (!asset) return false;
    std::filesystem::path folder(*asset);
    // A dot marks a path that names a file: for "Assets/Art/a.png" only "Assets/Art" is made.
    if (path.find('.') != path.npos) folder = folder.parent_path();
    std::filesystem::create_directories(folder);
    return true;
}

}  // namespace game::Extensions
