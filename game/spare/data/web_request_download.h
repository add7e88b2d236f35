// Downloads one file into a folder, and goes on later where it was interrupted if the server still has the
// same file.
//
//     const auto film = std::make_shared<WebRequestDownload>(server);
//     co_await film->StartYield(folder, "kite.ogv");
//     if (film->errorCode() == WebRequestDownload::ErrorCodeEnum::None) Show(film->fullName());
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <mutex>
#include <stop_token>
#include <string>

#include "engine/motion/routine.h"
#include "engine/network/web_stream.h"
#include "engine/scene/fields.h"

namespace game {

using namespace engine;

class ContentDownload;

class WebRequestDownload : public std::enable_shared_from_this<WebRequestDownload> {
 public:
    enum class ErrorCodeEnum {
        None,
        Cancel,
        NoResponse,
        DownloadError,
        TimeOut,
        Abort,
        NotFound,
        Forbidden,
        SpaceNotEnough,
        FileMissing,
        UnmatchedLength
    };

    // Both are called on the thread that downloads, so they must leave the game's objects alone.
    using OnUpdate =
        std::function<void(WebRequestDownload&, int64_t bytes, float kilobytesPerSecond, float progress)>;
    using OnError = std::function<void(WebRequestDownload&)>;

    // Milliseconds that the server may keep silent.
    static constexpr int TIMEOUT_TIME = 30000;

    // What follows in an address is the file's name.
    explicit WebRequestDownload(std::string url) : url_(std::move(url)) {}

    // Ends what it does so far. The limit is in kilobytes per second; 0 stands for none.
    void Start(std::string root, std::string localFileName, int64_t fullLength = 0, OnUpdate notify = {},
               OnError error = {}, int64_t speedLimit = 0);
    // The same, and waits until it is done.
    Routine StartYield(std::string root, std::string localFileName, OnUpdate notify = {}, OnError error = {},
                       int64_t speedLimit = 0);
    // Both end it; what has come is kept for a later start.
    void Cancel();
    void Abort();

    // Is it over, however it went?
    bool isDone() const { return Get(isDone_); }
    bool done() const { return isDone(); }
    ErrorCodeEnum errorCode() const { return Get(errorCode_); }
    // From 0 to 1.
    float progress() const;
    // Of the whole file in bytes, as the server tells it.
    int64_t length() const { return Get(totalSize_); }
    std::string rootPath() const { return Get(rootPath_); }
    std::string localName() const { return Get(localName_); }
    // The target; empty before the start.
    std::string fullName() const;

 private:
    struct Failure;

    template <class T>
    T Get(const T& member) const {
        std::scoped_lock lock(mutex_);
        return member;
    }

    // These run on the download's own thread. A new start leaves the earlier ones without a voice.
    void Run(int start, const std::stop_token& stop);
    void Download(int start, const std::stop_token& stop, ContentDownload& content);
    void Receive(int start, const std::stop_token& stop, WebStream& answer, ContentDownload& content);
    void OnFailed(int start, ErrorCodeEnum code);

    const std::string url_;
    // Held while others are called, who may call back.
    mutable std::recursive_mutex mutex_;
    int start_ = 0;
    std::stop_source stop_{std::nostopstate};
    std::string rootPath_, localName_;
    OnUpdate onDownloadUpdate_;
    OnError onDownloadError_;
    int64_t speedLimit_ = 0;
    // Bytes that came in this start, all that there are now, and all that there should be.
    int64_t completedSize_ = 0, presentSize_ = 0, totalSize_ = 0;
    bool running_ = false, canceling_ = false, isDone_ = false;
    ErrorCodeEnum errorCode_ = ErrorCodeEnum::None;
};

ENUM_NAMES(WebRequestDownload::ErrorCodeEnum, None, Cancel, NoResponse, DownloadError, TimeOut, Abort,
           NotFound, Forbidden, SpaceNotEnough, FileMissing, UnmatchedLength)

// Keeps a routine waiting until the download is done.
struct WaitForWebRequestDownload {
    std::shared_ptr<WebRequestDownload> download;

    bool keepWaiting() const { return !download->isDone(); }
    bool done() const { return download->isDone(); }
};

struct WebRequestExtensions {
    // An answer that tells an error is an answer, too. Throws a WebError only when there is none.
    static WebStream BetterGetResponse(const WebCall& request, std::stop_token stop = {}) {
        return WebStream(request, std::move(stop));
    }
};

}  // namespace game
