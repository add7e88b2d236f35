// Keeps files of the writable folder below a common size: when a new one needs room, those go that were not
// used for longest. Which file is how large, and when it was used, is remembered in the preferences.
// What the child made never goes by itself: pictures (.png) and records (.json).
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "game/foundation/ordered_dictionary.h"

namespace game::PVLibraryLRUCache {

class DiskLRUCache {
 public:
    struct FileInfo {
        // Within the writable folder.
        std::string fileName;
        // Like 202401311530457123, to a ten-thousandth of a second.
        std::string accessTime, createTime;
        // In bytes, or in characters (as UTF-16 counts them) for texts.
        int64_t fileSize = 0;
        // The build of the game that wrote the file.
        std::string fileVersion;

        // Its line in the index.
        std::string ToString() const;
    };

    explicit DiskLRUCache(int64_t maxSize);

    // Told of each file that had to make room, by its name within the writable folder.
    std::function<void(const std::string& path)> OnFileDeleted;

    // Nothing when there is no such file. One that another build wrote is deleted instead, unless
    // `ignoreVersion`, or the child made it.
    std::optional<std::string> ReadFile(std::string_view path, bool ignoreVersion);
    std::optional<std::string> ReadFileString(std::string_view path, bool ignoreVersion);

    // Say whether the file has been written; if not, all is as it was. One whose path holds "|" or a line
    // break is written, but not remembered: it never has to make room.
    bool WriteFile(std::string_view path, std::string_view bytes);
    bool WriteFileString(std::string_view path, std::string_view text);

    void DeleteFile(std::string_view path);

    // Is the file remembered? Whether it is still there is not looked at.
    bool HasKey(std::string_view path) const;

    // Writes the index now. Called after every change but mere reading, which is written soon after.
    void SaveMap() const;

    // How many files had to make room since the start.
    int EvictionCount() const { return evictionCount_; }

 private:
    void ReadMap();
    void ReadLine(std::string_view line);
    void Record(const std::string& path, int64_t size);
    void TrimToSize(int64_t more, const std::string& written);
    void Forget(const std::string& path);
    // Notes that the file is used now. False when it was of another build, and is gone.
    bool Touch(const std::string& path, bool ignoreVersion);
    void StoreMap() const;

    OrderedDictionary<std::string, FileInfo> map_{true};
    int64_t maxSize_;
    int64_t currentSize_ = 0;
    int evictionCount_ = 0;
};

}  // namespace game::PVLibraryLRUCache
