#include "game/data/http_web_request_downloader.h"

#include <cerrno>
#include <condition_variable>
#include <cstdio>
#include <filesystem>
#include <set>
#include <stdexcept>
#include <system_error>

#include <fmt/core.h>

#include "engine/base/background.h"
#include "engine/network/web_stream.h"

namespace game::PVLibraryTarnAssetBundle {

namespace fs = std::filesystem;

namespace {

// Files that are being written. Never destroyed, because downloads may go on to the very end.
struct Claims {
    std::mutex mutex;
    std::condition_variable released;
    std::set<std::string> files;
};

Claims& claims() {
    static Claims& claims = *new Claims;
    return claims;
}

// Whoever has it is the only one to write that file. The next one waits until the last one has stopped.
class Claim {
 public:
    explicit Claim(const std::string& file) : file_(file) {
        std::unique_lock lock(claims().mutex);
        claims().released.wait(lock, [&] { return claims().files.insert(file_).second; });
    }
    Claim(const Claim&) = delete;
    Claim& operator=(const Claim&) = delete;
    ~Claim() {
        std::scoped_lock lock(claims().mutex);
        claims().files.erase(file_);
        claims().released.notify_all();
    }

 private:
    const std::string file_;
};

// A file that grows from some byte on; what it had behind that is gone.
class GrowingFile {
 public:
    GrowingFile(const std::string& path, int64_t from) : path_(path) {
        const fs::path folder = fs::path(path).parent_path();
        if (!folder.empty()) fs::create_directories(folder);
        if (from > 0) fs::resize_file(path, static_cast<uintmax_t>(from));
        file_ = std::fopen(path.c_str(), from > 0 ? "ab" : "wb");
        if (!file_) Fail();
    }
    GrowingFile(const GrowingFile&) = delete;
    GrowingFile& operator=(const GrowingFile&) = delete;
    ~GrowingFile() {
        if (file_) std::fclose(file_);
    }

    void Write(std::span<const char> bytes) {
        if (std::fwrite(bytes.data(), 1, bytes.size(), file_) != bytes.size()) Fail();
    }
    // Some disks tell only here that they are full.
    void Close() {
        if (std::fclose(std::exchange(file_, nullptr)) != 0) Fail();
    }

 private:
    [[noreturn]] void Fail() const { throw std::system_error(errno, std::generic_category(), path_); }

    const std::string path_;
    std::FILE* file_ = nullptr;
};

int64_t LengthOf(const std::string& file) {
    std::error_code error;
    const uintmax_t length = fs::file_size(file, error);
    return error ? 0 : static_cast<int64_t>(length);
}

std::string Mismatch(int64_t length, int64_t size) {
    return fmt::format("HttpWebRequestDownloader length {} mismatch to {}", length, size);
}

}  // namespace

void HttpWebRequestDownloader::Start(Attempt attempt) {
    auto self = std::static_pointer_cast<HttpWebRequestDownloader>(shared_from_this());
    stop_ = RunInBackground([self, attempt](const std::stop_token& stop) { self->Run(attempt, stop); });
}

void HttpWebRequestDownloader::Run(Attempt attempt, const std::stop_token& stop) {
    const Claim claim(info.savePath);
    try {
        const int64_t length = Downloading(attempt, stop);
        const int64_t size = info.assetBundleInfo->size();
        if (length != size) throw std::runtime_error(Mismatch(length, size));
        Finish(attempt, RequestStatus::Success);
    } catch (const std::exception& error) {
        Finish(attempt, RequestStatus::Failed, error.what());
    }
}

int64_t HttpWebRequestDownloader::Downloading(Attempt attempt, const std::stop_token& stop) {
    AssetBundleInfo& bundle = *info.assetBundleInfo;
    int64_t length = LengthOf(info.savePath);
    if (bundle.size() > 0 && length > bundle.size()) length = 0;
    // The last byte is fetched again, so that there is always something to ask for.
    if (length > 0) length--;

    WebCall call{.url = info.url, .from = length, .plain = true};
    std::optional<WebStream> answer(std::in_place, call, stop);
    constexpr int whole = 200, part = 206, noSuchPart = 416;
    if (answer->status() == noSuchPart && length > 0) {
        call.from = 0;
        answer.emplace(call, stop);
    }
    if (answer->status() == whole)
        length = 0;
    else if (answer->status() != part)
        throw std::runtime_error(fmt::format("the server answered {}", answer->status()));

    if (bundle.size() == 0 && answer->length() > 0) bundle.size(length + answer->length());
    GrowingFile writer(info.savePath, length);
    std::array<char, ReadBufferSize> buffer;
    size_t count = 0;
    do {
        if (!Received(attempt, length)) throw std::runtime_error("it was stopped");
        count = answer->Read(buffer);
        writer.Write(std::span(buffer).first(count));
        length += static_cast<int64_t>(count);
    } while (count > 0 && (bundle.size() == 0 || length <= bundle.size()));
    writer.Close();
    // An answer that told no length has its own.
    if (bundle.size() == 0) bundle.size(length);
    if (length > bundle.size()) fs::remove(info.savePath);
    return length;
}

}  // namespace game::PVLibraryTarnAssetBundle
