/*
 * Gets texts, pictures and property lists from addresses and files, and copies files of the
 * package. Whether a path is an address decides the way: a WebRequest for one, the disk for the
 * other. The plain forms hold up the caller until the answer is there; the Routine forms wait with
 * co_await and give the result to a callback. The forms for streaming assets put that folder in
 * front and pass the call on, and the property lists are built on the text reader.
 */
#include "game/data/file_helper.h"

#include <algorithm>
#include <stdexcept>

#include <fmt/core.h>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/drawing/texture.h"
#include "engine/network/web_request.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/property_list.h"
#include "engine/storage/resources.h"

namespace game {

namespace fs = std::filesystem;

namespace {

// Seconds that a reader stands still for at most.
constexpr double longestWait = 10;

// With an error code, a path that can't be looked at counts as no file instead of throwing. A
// folder is none either.
bool IsFile(const std::string& path) {
    std::error_code error;
    return fs::is_regular_file(path, error);
}

std::string InStreamingAssets(std::string_view path) {
    return Platform::STREAMING_ASSETS_PATH() + '/' + std::string(path);
}

Ref<Texture> MakeTexture(const WebRequest& request) {
    // The blocking reader may give up before the answer is there; that gives null without a log
    // entry.
    if (!request.done()) return nullptr;
    try {
        // Thrown so that a failed request and a body that can't be decoded end in the same log
        // entry.
        if (!request.error().empty()) throw std::runtime_error(request.error());
        return Texture::Create(Picture::Decode(request.body()));
    } catch (const std::exception& error) {
        LogError("There is no picture at {}: {}", request.url(), error.what());
        return nullptr;
    }
}

// A plain path becomes an address.
std::string AsAddress(const std::string& src) {
    return IsAddress(src) || src.find("///") != src.npos ? src : "file:///" + src;
}

void CopyLocalFile(const std::string& src, const std::string& dest) {
    // A file that is missing and one that can't be read both end as nullopt, so dest isn't
    // touched.
    if (const std::optional<std::string> bytes = IsFile(src) ? ReadFile(src) : std::nullopt)
        FileHelper::WriteTextToFile(dest, *bytes);
    else
        LogError("Not exist: {}", src);
}

}  // namespace

std::string Platform::STREAMING_ASSETS_PATH() { return Resources::folder() / "StreamingAssets"; }

std::string Platform::PERSISTENT_DATA_PATH() { return DataFolder::path(); }

// The strings are taken by value, as the routine may go on after the caller's own are gone.
Routine FileHelper::CopyStreamingAssetsToFile(std::string src, std::string dest) {
    const std::string from = AsAddress(src);
    if (IsAddress(from)) {
        const WebRequest request({.url = from});
        if (!request.done()) co_await request;
        if (request.error().empty())
            WriteTextToFile(dest, request.body());
        else
            LogError("{}\nurl:{}\nsrc :{}\ndest:{}", request.error(), request.url(), from, dest);
    } else {
        CopyLocalFile(from, dest);
    }
    // Whichever way was taken, the routine lasts until the next frame at least.
    co_await NextFrame();
}

void FileHelper::SyncCopyStreamingAssetsToFile(const std::string& src, const std::string& dest) {
    const std::string from = AsAddress(src);
    if (!IsAddress(from)) return CopyLocalFile(from, dest);
    const WebRequest request({.url = from});
    // No limit is given here, unlike in the readers, which pass longestWait.
    request.Wait();
    if (request.error().empty())
        WriteTextToFile(dest, request.body());
    else
        LogError("{}:{} src:{} dest:{}", request.error(), request.url(), from, dest);
}

std::string FileHelper::ReadFileAllText(const std::string& fullPath, Encoding encoding) {
    if (IsAddress(fullPath)) {
        const WebRequest request({.url = fullPath});
        request.Wait(longestWait);
        return Decode(request.body(), encoding);
    }
    // A file that is there but can't be read gives an empty text.
    if (IsFile(fullPath)) return Decode(ReadFile(fullPath).value_or(""), encoding);
    LogError("File not exist at: {}", fullPath);
    return {};
}

Routine FileHelper::ReadFileAllText(std::string fullPath, OnText onFinished) {
    return ReadFileAllText(std::move(fullPath), Encoding::UTF8, std::move(onFinished));
}

Routine FileHelper::ReadFileAllText(std::string fullPath, Encoding encoding, OnText onFinished) {
    if (IsAddress(fullPath)) {
        const WebRequest request({.url = fullPath});
        // Waits without holding up the game, so longestWait plays no part here.
        co_await request;
        onFinished(Decode(request.body(), encoding));
    } else if (IsFile(fullPath)) {
        // The frame in between keeps the callback from running right at the start. Should the file
        // vanish meanwhile, the callback gets an empty text.
        co_await NextFrame();
        onFinished(ReadFileAllText(fullPath, encoding));
    } else {
        LogError("File not exist at: {}", fullPath);
    }
}

std::string FileHelper::ReadStreamingAssetsFileAllText(std::string_view path) {
    return ReadFileAllText(InStreamingAssets(path));
}

Routine FileHelper::ReadStreamingAssetsFileAllText(std::string path, OnText onFinished) {
    return ReadFileAllText(InStreamingAssets(path), std::move(onFinished));
}

Ref<Texture> FileHelper::ReadTexture(const std::string& fullPath) {
    if (!IsAddress(fullPath)) return nullptr;
    const WebRequest request({.url = fullPath});
    request.Wait(longestWait);
    return MakeTexture(request);
}

Routine FileHelper::ReadTexture(std::string fullPath, OnTexture onFinished) {
    if (!IsAddress(fullPath)) {
        // Unlike the text reader, this one calls back in this case too, with null.
        onFinished(nullptr);
        co_return;
    }
    const WebRequest request({.url = fullPath});
    co_await request;
    onFinished(MakeTexture(request));
}

Ref<Texture> FileHelper::ReadStreamingAssetsTexture(std::string_view path) {
    return ReadTexture(InStreamingAssets(path));
}

Routine FileHelper::ReadStreamingAssetsTexture(std::string path, OnTexture onFinished) {
    return ReadTexture(InStreamingAssets(path), std::move(onFinished));
}

namespace {

Value ReadPlist(std::string_view path) {
    const std::string text = FileHelper::ReadStreamingAssetsFileAllText(path);
    // Nothing was read, which is no broken list, so the parser is spared and its error isn't
    // logged.
    if (text.empty()) return {};
    try {
        // A text that can't be parsed is logged and then counts as an empty value, so the two
        // callers need no handling of their own.
        return ReadPropertyList(text);
    } catch (const std::exception& error) {
        LogError("{} is no property list: {}", path, error.what());
        return {};
    }
}

}  // namespace

Value::Record FileHelper::ReadStreamingAssetsPlist(std::string_view path) {
    return ReadPlist(path).asRecord();
}

Value::List FileHelper::ReadStreamingAssetsPlistArray(std::string_view path) {
    return ReadPlist(path).asList();
}

}  // namespace game
