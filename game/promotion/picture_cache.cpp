/*
 * Keeps fetched pictures as PNG files and a table that leads from address to file. GetTexture
 * answers from the table while the file is fresh; otherwise it starts a download and returns null,
 * so the caller has to ask again. A fetched picture passes through OnTextureFetched into latest_
 * and through Write to the disk, and only then enters the table. Write and Forget change the table
 * in memory; SaveDict puts it into the preferences, from which InitDict reads it.
 */
#include "game/promotion/picture_cache.h"

#include <exception>
#include <utility>

#include <fmt/core.h>

#include "engine/base/background.h"
#include "engine/base/text_parts.h"
#include "engine/base/utf8.h"
#include "engine/storage/preferences.h"
#include "game/bridge/writable_files.h"
#include "game/foundation/crypt_utils.h"
#include "game/promotion/common_requests.h"
#include "game/promotion/g.h"
#include "game/promotion/promote_manager.h"

namespace game::MoreGame {

COMPONENT(PictureCache, "PictureCache");

using PAVEN::WritableFiles;

namespace {

// Servers name no files here, and no two addresses share one.
std::string PathOf(const std::string& url) {
    return WritableFiles::GetWritableFolderPath("more_game") + Lower(PAVEN::CryptUtils::Md5(url)) + ".png";
}

}  // namespace

void PictureCache::InitDict() {
    mCachedTextures.Clear();
    for (const std::string& line : Split(Preferences::Text(CACHE_KEY), "\n")) {
        const std::vector<std::string> parts = Split(line, "|");
        // A line is "address|path". The empty rest after the last line break doesn't have two
        // parts and is dropped, as is an address that contains "|" itself.
        if (parts.size() == 2 && WritableFiles::IsPathExist(parts[1]))
            mCachedTextures.Set(parts[0], parts[1]);
    }
    // Saved at once, so that entries whose files are gone leave the preferences too.
    SaveDict();
}

void PictureCache::SaveDict() {
    std::string lines;
    for (const auto& [url, path] : mCachedTextures) lines.append(url).append("|").append(path).append("\n");
    Preferences::Set(CACHE_KEY, lines);
}

std::vector<std::string> PictureCache::urls() const {
    std::vector<std::string> all;
    for (const auto& [url, path] : mCachedTextures) all.push_back(url);
    return all;
}

// An address that isn't in the table is not outdated; it was never kept.
bool PictureCache::IsOutdated(const std::string& url) {
    const std::string* path = mCachedTextures.TryGetValue(url);
    return path && !G::IsCacheValid(*path);
}

Ref<Texture> PictureCache::GetTexture(const std::string& url, bool isForFetching) {
    if (url.empty()) return nullptr;
    // Fetching passes over the table, so even a fresh picture is loaded again. The path is copied
    // for Open, because Forget may remove the entry it points into.
    if (const std::string* path = isForFetching ? nullptr : mCachedTextures.TryGetValue(url);
        path && G::IsCacheValid(*path))
        return Open(url, std::string(*path));
    // The insertion succeeds only for an address that isn't under way, so asking every frame
    // starts one download.
    if (mDownloading.insert(url).second)
        Start(PAVEN::CommonRequests::RequestImage(
            url, [this](const Ref<Texture>& texture, const std::string& from) {
                OnTextureFetched(texture, from);
            }));
    return nullptr;
}

Ref<Texture> PictureCache::Open(const std::string& url, const std::string& path) {
    if (const auto known = latest_.Get(url)) return *known;
    try {
        std::string file = WritableFiles::ReadFile(path).value_or("");
        // The size is read ahead of the decoding, so a texture of the right size can be handed out
        // at once and filled later by Read. It enters latest_ before that, and a second call gets
        // the same texture instead of decoding again.
        const auto [width, height] = Picture::SizeOfPng(file);
        const Ref<Texture> texture = Texture::Create(Picture(width, height));
        latest_.Put(url, texture);
        Start(Read(texture, url, std::move(file)));
        return texture;
    } catch (const std::exception& reason) {
        Forget(url, reason);
        return nullptr;
    }
}

// All is taken by value, since the routine goes on after its caller's variables are gone. Decoding
// runs in the background; the texture is written after the wait.
Routine PictureCache::Read(Ref<Texture> into, std::string url, std::string file) {
    WorkOut<Picture> picture([file = std::move(file)] { return Picture::Decode(file); });
    co_await picture;
    try {
        into->Write(picture.Take());
    } catch (const std::exception& reason) {
        Forget(url, reason);
    }
}

// Out of the table, the address counts as never kept. Whoever already holds the texture keeps it
// as it is.
void PictureCache::Forget(const std::string& url, const std::exception& reason) {
    PromoteManager::LogError(fmt::format("{}: {}", url, reason.what()));
    latest_.Remove(url);
    if (mCachedTextures.ContainsKey(url)) mCachedTextures.Remove(url);
}

void PictureCache::OnTextureFetched(const Ref<Texture>& texture, const std::string& url) {
    // A panel may have fetched the same at the same time.
    if (!texture || !writing_.insert(url).second) return;
    latest_.Put(url, texture);
    // The pixels are copied out here, so the background work needs only the picture and not the
    // texture.
    Start(Write(texture->Read(), url));
}

Routine PictureCache::Write(Picture picture, std::string url) {
    const std::string path = PathOf(url);
    WorkOut<bool> writing(
        [picture = std::move(picture), path] { return WritableFiles::WriteFile(path, picture.EncodePng()); });
    co_await writing;
    // Both marks go before the result is looked at, so that a failed write doesn't bar the address
    // from another try.
    writing_.erase(url);
    mDownloading.erase(url);
    try {
        // The table learns of the file only after it was written in full.
        if (writing.Take()) mCachedTextures.Set(url, path);
    } catch (const std::exception& reason) {
        Forget(url, reason);
    }
}

}  // namespace game::MoreGame
