// The one store of files below a common size, for the whole game: what the child paints and designs lies in
// it.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "game/foundation/disk_lru_cache.h"
#include "game/foundation/singletons.h"

namespace game {

class LRUManager : public Singleton<LRUManager> {
 public:
    using DiskLRUCache = PVLibraryLRUCache::DiskLRUCache;

    DiskLRUCache& diskLRU() const { return *mDiskLRU; }

    // From the next write on, files have to make room for this size.
    void ResizeMaxCache(int mb) { mDiskLRU = std::make_unique<DiskLRUCache>(mb * megabyte); }

    // As those of the store.
    std::optional<std::string> ReadFile(std::string_view path, bool ignoreVersion) {
        return mDiskLRU->ReadFile(path, ignoreVersion);
    }
    std::optional<std::string> ReadFileString(std::string_view path, bool ignoreVersion) {
        return mDiskLRU->ReadFileString(path, ignoreVersion);
    }
    bool WriteFile(std::string_view path, std::string_view bytes) { return mDiskLRU->WriteFile(path, bytes); }
    bool WriteFileString(std::string_view path, std::string_view text) {
        return mDiskLRU->WriteFileString(path, text);
    }
    bool HasKey(std::string_view path) const { return mDiskLRU->HasKey(path); }
    void DeleteFile(std::string_view path) { mDiskLRU->DeleteFile(path); }

    void Dispose() override {}

 private:
    static constexpr int64_t megabyte = 1 << 20;

    std::unique_ptr<DiskLRUCache> mDiskLRU = std::make_unique<DiskLRUCache>(250 * megabyte);
};

}  // namespace game
