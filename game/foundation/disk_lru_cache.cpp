#include "game/foundation/disk_lru_cache.h"

#include <chrono>
#include <limits>

#include <fmt/chrono.h>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/text_parts.h"
#include "engine/base/utf8.h"
#include "engine/storage/preferences.h"
#include "game/bridge/pv_native.h"
#include "game/foundation/extensions.h"
#include "game/foundation/setting_asset.h"

namespace game::PVLibraryLRUCache {

using namespace engine;

namespace {

// Larger files can't be written, so that a larger number in the index is damage: it would drive out all
// others.
constexpr int64_t largestFile = std::numeric_limits<int32_t>::max();

// The name of the index in the preferences. A file of that name is read when they hold none.
constexpr const char* indexName = "lru_disk_map.z";

// As it is called within the writable folder, which may lie elsewhere in the next run.
std::string GetFilePath(std::string_view path) {
    std::string file = PAVEN::Extensions::FormatPath(path);
    const std::string folder = PVNative::GetWritableFolderPath();
    if (file.starts_with(folder)) file.erase(0, folder.size());
    return file;
}

// Pictures, and the records of what belongs together: nobody can bring them back, so they are never deleted
// unless somebody asks for it.
bool IsMadeByTheChild(std::string_view file) { return file.ends_with(".png") || file.ends_with(".json"); }

std::string Now() {
    using namespace std::chrono;
    const auto now = Clock::Date();
    const auto part = (now - floor<seconds>(now)) / microseconds(100);
    return fmt::format("{:%Y%m%d%H%M%S}{:04}", fmt::localtime(system_clock::to_time_t(now)), part);
}

std::string BuildTime() { return SettingReader::ScriptableObject()->BuildTime; }

int64_t Utf16Length(std::string_view text) {
    int64_t length = 0;
    while (!text.empty()) length += TakeCharacter(text) > 0xFFFF ? 2 : 1;
    return length;
}

}  // namespace

std::string DiskLRUCache::FileInfo::ToString() const {
    return fmt::format("{}|{}|{}|{}|{}\n", fileName, accessTime, createTime, fileSize, fileVersion);
}

DiskLRUCache::DiskLRUCache(int64_t maxSize) : maxSize_(maxSize) { ReadMap(); }

std::optional<std::string> DiskLRUCache::ReadFile(std::string_view path, bool ignoreVersion) {
    const std::string file = GetFilePath(path);
    if (!PVNative::IsPathExist(file)) {
        Forget(file);
        return std::nullopt;
    }
    if (!Touch(file, ignoreVersion)) return std::nullopt;
    return PVNative::ReadFile(file);
}

std::optional<std::string> DiskLRUCache::ReadFileString(std::string_view path, bool ignoreVersion) {
    const std::string file = GetFilePath(path);
    if (file == indexName && Preferences::Has(indexName)) {
        Touch(file, true);
        return Preferences::Text(indexName);
    }
    if (!PVNative::IsPathExist(file) || !Touch(file, ignoreVersion)) return std::nullopt;
    return PVNative::ReadFileString(file);
}

bool DiskLRUCache::WriteFile(std::string_view path, std::string_view bytes) {
    const std::string file = GetFilePath(path);
    if (!PVNative::WriteFile(file, bytes)) return false;
    Record(file, static_cast<int64_t>(bytes.size()));
    return true;
}

bool DiskLRUCache::WriteFileString(std::string_view path, std::string_view text) {
    const std::string file = GetFilePath(path);
    if (!PVNative::WriteFileString(file, text)) return false;
    Record(file, Utf16Length(text));
    return true;
}

void DiskLRUCache::DeleteFile(std::string_view path) {
    const std::string file = GetFilePath(path);
    if (!PVNative::IsPathExist(file)) return;
    Forget(file);
    PVNative::DeleteFile(file);
}

bool DiskLRUCache::HasKey(std::string_view path) const { return map_.ContainsKey(GetFilePath(path)); }

void DiskLRUCache::SaveMap() const {
    StoreMap();
    Preferences::Save();
}

void DiskLRUCache::StoreMap() const {
    std::string index;
    for (const FileInfo& info : map_.Values()) index += info.ToString();
    Preferences::Set(indexName, index);
}

void DiskLRUCache::ReadMap() {
    // Earlier builds named it, and its files, by their whole paths.
    const std::string earlierName = PVNative::GetWritableFolderPath() + indexName;
    const std::string index = !Preferences::Has(indexName) && Preferences::Has(earlierName)
                                  ? Preferences::Text(earlierName)
                                  : ReadFileString(indexName, true).value_or("");
    for (std::string_view rest = index; !rest.empty();) {
        const std::string_view line = TakeUntil(rest, "\n");
        if (!line.empty()) ReadLine(line);
    }
}

void DiskLRUCache::ReadLine(std::string_view line) {
    std::vector<std::string> parts = Split(line, "|");
    parts.resize(std::max<size_t>(parts.size(), 5));

    const FileInfo info{GetFilePath(parts[0]), parts[1], parts[2], ReadNumber<int64_t>(parts[3]).value_or(-1),
                        parts[4]};
    if (info.fileSize < 0 || info.fileSize > largestFile) {
        LogError("The list of kept files has a line that makes no sense: {}", line);
        return;
    }
    if (map_.ContainsKey(info.fileName)) return;
    currentSize_ += info.fileSize;
    map_.Add(info.fileName, info);
}

void DiskLRUCache::Record(const std::string& path, int64_t size) {
    if (path.find_first_of("|\n") != std::string::npos) return;

    const std::string now = Now();
    const FileInfo* before = map_.TryGetValue(path);
    FileInfo info{path, now, before ? before->createTime : now, size, BuildTime()};
    TrimToSize(size, path);
    map_.Set(path, std::move(info));
    currentSize_ = 0;
    for (const auto& [file, kept] : map_) currentSize_ += kept.fileSize;
    SaveMap();
}

void DiskLRUCache::TrimToSize(int64_t more, const std::string& written) {
    for (const auto& [path, info] : map_) {
        if (currentSize_ + more <= maxSize_) return;
        if (path == written || path == indexName || IsMadeByTheChild(path)) continue;
        map_.Remove(path);
        currentSize_ -= info.fileSize;
        evictionCount_++;
        PVNative::DeleteFile(path);
        if (OnFileDeleted) OnFileDeleted(path);
    }
}

void DiskLRUCache::Forget(const std::string& path) {
    const FileInfo* info = map_.TryGetValue(path);
    if (!info) return;
    currentSize_ -= info->fileSize;
    map_.Remove(path);
    SaveMap();
}

bool DiskLRUCache::Touch(const std::string& path, bool ignoreVersion) {
    FileInfo* info = map_.TryGetValue(path);
    if (!info) return true;
    if (!ignoreVersion && info->fileVersion != BuildTime() && !IsMadeByTheChild(path)) {
        DeleteFile(path);
        return false;
    }
    info->accessTime = Now();
    StoreMap();
    return true;
}

}  // namespace game::PVLibraryLRUCache
