/*
 * Keeps films from the web as files named after a checksum of their address, so that one address
 * leads to the same file each time. `Fetch` starts a `Download` only if there is neither a file
 * nor a download under way. Looking up the full path also clears away a file that is too short, so
 * even `IsCached` can delete one.
 */
#include "game/promotion/video_cache.h"

#include <algorithm>
#include <cctype>
#include <filesystem>

#include <fmt/core.h>

#include "engine/base/background.h"
#include "engine/base/utf8.h"
#include "engine/network/web_request.h"
#include "game/bridge/writable_files.h"
#include "game/foundation/crypt_utils.h"
#include "game/promotion/promote_manager.h"

namespace game::MoreGame {

COMPONENT(VideoCache, "VideoCache");

using PAVEN::WritableFiles;

// What is shorter is no film, whatever the server says.
static constexpr size_t tooShort = 10;

// With its dot. One that is more than letters and digits could lead elsewhere, and is left out.
static std::string ExtensionOf(const std::string& url) {
    const size_t dot = url.find_last_of("./");
    if (dot == url.npos || url[dot] != '.') return "";
    const std::string extension = url.substr(dot + 1);
    const bool isPlain = std::ranges::all_of(
        extension, [](unsigned char letter) { return letter < 0x80 && std::isalnum(letter); });
    return isPlain && !extension.empty() ? "." + extension : "";
}

std::string VideoCache::GetVideoShortLocalPath(const std::string& url) {
    constexpr const char* folder = "more_game/video/";
    WritableFiles::GetWritableFolderPath(folder);
    return folder + std::to_string(PAVEN::CryptUtils::CRC32(url)) + ExtensionOf(url);
}

std::string VideoCache::GetVideoFullLocalPath(const std::string& url) {
    const std::string path = WritableFiles::GetWritableFolderPath() + GetVideoShortLocalPath(url);
    std::error_code error;
    const auto size = std::filesystem::file_size(path, error);
    // Once deleted, the film counts as not cached and can be fetched again. A file that is not
    // there sets `error` and is left at that.
    if (!error && size < tooShort) WritableFiles::DeleteFile(path);
    return path;
}

bool VideoCache::IsCached(const std::string& url) {
    return WritableFiles::IsPathExist(GetVideoFullLocalPath(url));
}

void VideoCache::Fetch(const std::string& url) {
    // The order matters: a cached address must not enter the set, since only `Download` takes it
    // out again.
    if (!IsCached(url) && downloading_.insert(url).second) Start(Download(url));
}

Routine VideoCache::Download(std::string url) {
    constexpr int64_t mostOfFilm = 1 << 28;
    // Stands as the error for an address that does not begin with "http", and is replaced once a
    // request was made.
    std::string error = "this is not on the web";
    // Addresses come from servers: none of them may name a file of this machine.
    if (Lower(url).starts_with("http")) {
        const WebRequest request({.url = url, .most = mostOfFilm});
        co_await request;
        error = request.error();
        if (error.empty() && request.body().size() > tooShort) {
            // The work holds its own copy of the request and a finished path, so it does not lean
            // on this routine's variables.
            WorkOut<bool> writing([request, path = GetVideoFullLocalPath(url)] {
                return WritableFiles::WriteFile(path, request.body());
            });
            co_await writing;
            if (writing.Take()) PromoteManager::Log("INTERSTITIAL: video cache succeed <-- " + url);
        }
    }
    // Also reached after a request that failed, so that a later `Fetch` may try again.
    downloading_.erase(url);
    if (!error.empty()) PromoteManager::LogError(fmt::format("failed to fetch video: {}\n{}", url, error));
}

}  // namespace game::MoreGame
