// Files of the package and of the game's own folder: read, copied, measured and named.
//
// A path with "://" in it is an address, and is read as one; any other path is a file's.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/encoding.h"
#include "engine/base/ref.h"
#include "engine/base/value.h"
#include "engine/motion/routine.h"

namespace engine {
class Texture;
}

namespace game {

using namespace engine;

// The two base folders, without a "/" at the end.
struct Platform {
    // Files that come with the package and are no assets.
    static std::string STREAMING_ASSETS_PATH();
    static std::string PERSISTENT_DATA_PATH();
};

// Bits of a file's attributes.
enum class FileAttributes : uint32_t { None = 0, ReadOnly = 1, Hidden = 2, Directory = 16, Normal = 128 };

class FileHelper {
 public:
    using Names = std::vector<std::string>;
    using OnText = std::function<void(std::string text)>;
    using OnTexture = std::function<void(Ref<Texture> texture)>;

    // --- Copying files that come with the package; `src` may be an address. What goes wrong is logged, and
    // the old file stays.

    static Routine CopyStreamingAssetsToFile(std::string src, std::string dest);
    // The same at once.
    static void SyncCopyStreamingAssetsToFile(const std::string& src, const std::string& dest);

    // --- Reading. The forms with a callback don't stop the game; of a missing file, they call nothing back.

    // Empty when there is no such file, or no answer within ten seconds.
    static std::string ReadFileAllText(const std::string& fullPath, Encoding encoding = Encoding::UTF8);
    static Routine ReadFileAllText(std::string fullPath, OnText onFinished);
    static Routine ReadFileAllText(std::string fullPath, Encoding encoding, OnText onFinished);
    static std::string ReadStreamingAssetsFileAllText(std::string_view path);
    static Routine ReadStreamingAssetsFileAllText(std::string path, OnText onFinished);

    // Reads addresses only; null for other paths, and when there is no picture.
    static Ref<Texture> ReadTexture(const std::string& fullPath);
    static Routine ReadTexture(std::string fullPath, OnTexture onFinished);
    static Ref<Texture> ReadStreamingAssetsTexture(std::string_view path);
    static Routine ReadStreamingAssetsTexture(std::string path, OnTexture onFinished);

    // A property list's record or list; empty when the file holds none.
    static Value::Record ReadStreamingAssetsPlist(std::string_view path);
    static Value::List ReadStreamingAssetsPlistArray(std::string_view path);

    // --- Writing and copying. Folders on the way are made.

    // Writes the first `length` bytes as a whole file. Says whether it is there.
    static bool WriteBytesToFile(const std::string& path, std::string_view bytes, int64_t length);
    static bool WriteTextToFile(const std::string& path, std::string_view text);
    // False when there is no source. Throws when the target exists and may not be overwritten.
    static bool CopyFile(const std::string& src, const std::string& dest, bool overwrite);
    // Copies a folder with those below it, but for files with an ignored extension (".meta") and folders with
    // an ignored name. Existing files are replaced only with `is_cover`. The callback hears of each new file.
    // False after an error, which ends the copy.
    static bool CopyDirectoryAllChildren(
        const std::string& scr_folder, const std::string& dest_folder, const Names& ignore_extensions,
        const Names& ignore_folders, bool is_cover,
        const std::function<void(const std::string& target)>& notify_callback = {});
    // Copies all files below a folder into one, which is emptied first: sub/a.png becomes sub_a.png.
    static bool CopyDirectoryToFlatFolder(const std::string& src, const std::string& dest,
                                          const Names& ignore_extensions);
    static bool IsIgnoreFile(std::string_view file, const Names& extensions);
    static bool IsIgnoreFolder(std::string_view path, const Names& folders);

    // --- Deleting and measuring

    static void DeleteFile(const std::string& path, const std::string& name);
    // Says whether the file was in the folder and is gone now.
    static bool DeleteFiles(const std::string& path, const std::string& filesName);
    // Empties a folder, but for entries that have one of the attributes.
    static void DeleteAllChild(const std::string& path, FileAttributes filter);
    static void ConfirmDirectory(const std::string& folder);
    // 0 for a missing file.
    static int64_t GetFileSize(const std::string& path);
    // In kilobytes, rounded down for each file.
    static int32_t GetAllFileSize(const std::string& folder);
    static uint32_t GetFileCrc(const std::string& path);

    // --- Names

    // What follows the root in the path, or the whole path when the root is not in it.
    static std::string AbsoluteToRelativePath(const std::string& root_path, std::string absolute_path);
    static std::string GetPathWithoutExtension(std::string_view path);
    // Like "page" + "007" + ".png".
    static std::string CreateFileName(std::string_view path, int no, std::string_view suffix, int minDigits);
    static std::string GetWritableFolderPath(std::string_view folder);
    static std::string GetCachesFolderPath(std::string_view folder) { return GetWritableFolderPath(folder); }
    // With a "/" at the end.
    static std::string GetTemporaryFolderPath();
};

}  // namespace game
