// The game's files for what is kept: all lie in one folder, and a path that does not lead there begins in it.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace game::PAVEN {

class WritableFiles {
 public:
    // A folder in it, made when it is missing, with a "/" at its end. Without a name it is the whole.
    static std::string GetWritableFolderPath(std::string_view folder = {});
    // The same: nothing that the game keeps is kept elsewhere.
    static std::string GetCachesFolderPath(std::string_view folder) { return GetWritableFolderPath(folder); }

    // Whether there is a file or a folder.
    static bool IsPathExist(std::string_view path);
    // Makes a folder, with those above it. Says whether it is there.
    static bool CreatePath(std::string_view path);

    // Writes a file as a whole, and the folders above it: if that fails, the old file stays as it was. Says
    // whether the new one is there.
    static bool WriteFile(std::string_view path, std::string_view bytes);
    static bool WriteFileString(std::string_view path, std::string_view content);

    // All of a file, or nothing: that is logged.
    static std::optional<std::string> ReadFile(std::string_view path);
    // The same for text in UTF-8; a mark at its beginning is no part of it.
    static std::optional<std::string> ReadFileString(std::string_view path);

    // Nothing happens when there is no such file.
    static void DeleteFile(std::string_view path);
};

}  // namespace game::PAVEN
