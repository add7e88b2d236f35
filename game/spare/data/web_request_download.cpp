/*
 * Runs a download on a background thread and reports through listeners and polled state. Start
 * spawns Run, which calls Download to settle with the server whether a kept part can be continued,
 * then Receive to store the bytes; each failure below Run is an exception that it turns into one
 * error code. The recursive mutex guards the state shared with the callers. The number in `start_`
 * tells the current run from earlier ones, whose results are dropped.
 */
#include "game/spare/data/web_request_download.h"

#include <array>
#include <chrono>
#include <ctime>
#include <filesystem>
#include <iomanip>
#include <optional>
#include <sstream>
#include <system_error>
#include <thread>

#include <fmt/chrono.h>

#include "engine/base/background.h"
#include "engine/base/log.h"
#include "engine/network/escape.h"
#include "game/spare/data/content_download.h"

namespace game {

namespace {

using Code = WebRequestDownload::ErrorCodeEnum;

constexpr double bytesPerKilobyte = 1024;

// Times as web servers write them: "Sun, 06 Nov 1994 08:49:37 GMT".
std::string FormatTime(int64_t seconds) {
    return fmt::format("{:%a, %d %b %Y %H:%M:%S} GMT", fmt::gmtime(static_cast<std::time_t>(seconds)));
}

// Empty when the header is missing or unreadable. The classic locale makes the day and month names
// English, and timegm reads the time as UTC whatever the local zone: the example above gives
// 784111777.
std::optional<int64_t> ParseTime(const std::string& text) {
    std::tm time{};
    std::istringstream stream(text);
    stream.imbue(std::locale::classic());
    stream >> std::get_time(&time, "%a, %d %b %Y %H:%M:%S");
    if (stream.fail()) return {};
    return timegm(&time);
}

}  // namespace

// Ends a download with a code; the log has been told all else.
struct WebRequestDownload::Failure {
    Code code;
};

void WebRequestDownload::Start(std::string root, std::string localFileName, int64_t, OnUpdate notify,
                               OnError error, int64_t speedLimit) {
    std::scoped_lock lock(mutex_);
    // This comes before the listeners are replaced, so the earlier download's own listener hears
    // of its end.
    Abort();
    const int start = ++start_;
    rootPath_ = std::move(root);
    localName_ = std::move(localFileName);
    onDownloadUpdate_ = std::move(notify);
    onDownloadError_ = std::move(error);
    speedLimit_ = speedLimit;
    completedSize_ = presentSize_ = totalSize_ = 0;
    isDone_ = false;
    errorCode_ = Code::None;
    running_ = true;
    canceling_ = false;
    // The captured pointer keeps this object alive while the thread runs, so the object must be
    // owned by a shared_ptr. Run begins with fullName(), which waits for the mutex held here and
    // so finds every member set.
    stop_ = RunInBackground(
        [self = shared_from_this(), start](const std::stop_token& stop) { self->Run(start, stop); });
}

Routine WebRequestDownload::StartYield(std::string root, std::string localFileName, OnUpdate notify,
                                       OnError error, int64_t speedLimit) {
    Start(std::move(root), std::move(localFileName), 0, std::move(notify), std::move(error), speedLimit);
    co_await WaitForWebRequestDownload{shared_from_this()};
}

// Only asks a running download to stop; Run reports the code later, from its own thread. With
// nothing running it just marks the object as done, which frees a routine that waits for it.
void WebRequestDownload::Cancel() {
    std::scoped_lock lock(mutex_);
    if (!running_) {
        isDone_ = true;
        return;
    }
    canceling_ = true;
    stop_.request_stop();
}

// Unlike Cancel, this reports at once and on the caller's thread. As OnFailed clears `running_`,
// the background thread can report nothing more for this start.
void WebRequestDownload::Abort() {
    std::scoped_lock lock(mutex_);
    if (!running_) return;
    stop_.request_stop();
    OnFailed(start_, Code::Abort);
}

float WebRequestDownload::progress() const {
    std::scoped_lock lock(mutex_);
    // Stays 0 while the server has given no length.
    return totalSize_ > 0 ? static_cast<float>(presentSize_) / static_cast<float>(totalSize_) : 0;
}

std::string WebRequestDownload::fullName() const {
    std::scoped_lock lock(mutex_);
    return rootPath_.empty() || localName_.empty() ? "" : std::filesystem::path(rootPath_) / localName_;
}

void WebRequestDownload::Run(int start, const std::stop_token& stop) {
    const auto logFailure = [this](std::string_view why) {
        LogError("WebRequestDownload - \"{}\" download failed!\nMessage:{}", localName(), why);
    };
    Code code = Code::None;
    try {
        ContentDownload content(fullName());
        try {
            Download(start, stop, content);
        } catch (...) {
            // Must happen while `content` still exists; the outer handlers run after it is gone.
            content.Interrupt();
            throw;
        }
    } catch (const Failure& failure) {
        code = failure.code;
    } catch (const WebError& error) {
        // A stop can also surface as a WebError, so it is asked about first; otherwise a cancel
        // would be logged and reported as a failed download.
        code = stop.stop_requested() ? Code::Cancel : error.timedOut ? Code::TimeOut : Code::DownloadError;
        if (!stop.stop_requested()) logFailure(error.what());
    } catch (const std::system_error& error) {
        code = error.code() == std::errc::no_space_on_device ? Code::SpaceNotEnough : Code::DownloadError;
        logFailure(error.what());
    } catch (const std::exception& error) {
        code = Code::DownloadError;
        logFailure(error.what());
    }

    std::scoped_lock lock(mutex_);
    // When the program ends, nobody is there to be told.
    if (stop.stop_requested() && !canceling_) return;
    if (code != Code::None) return OnFailed(start, code);
    // A run that was replaced or aborted in the meantime must not report success.
    if (start != start_ || !running_) return;
    running_ = false;
    // Set before the listener is called, so that a Start from inside it is not marked as done
    // afterwards. The last update says 1 even if the length was never known.
    isDone_ = true;
    if (onDownloadUpdate_) onDownloadUpdate_(*this, 0, 0, 1);
}

// With 1000 bytes at hand, the first request asks from 0 with the date of the part. A 304 means
// the file is unchanged, and a second request asks from byte 1000; a 200 brings the whole new file
// instead.
void WebRequestDownload::Download(int start, const std::stop_token& stop, ContentDownload& content) {
    WebCall call{.url = url_ + EscapePath(localName()), .silence = TIMEOUT_TIME / 1000.0};
    const std::vector<std::string> headers{"Accept-Encoding: identity", "Connection: close"};
    while (true) {
        // With a part at hand, the first question is whether it is still good.
        call.headers = headers;
        // The second round leaves the date out, or the server could answer 304 again instead of
        // sending the rest.
        if (call.from == 0 && content.lastModified)
            call.headers.push_back("If-Modified-Since: " + FormatTime(*content.lastModified));
        WebStream answer = WebRequestExtensions::BetterGetResponse(call, stop);
        const int status = answer.status();

        if (status == 304 && call.from == 0 && content.lastTimeCompletedLength() > 0) {
            call.from = content.lastTimeCompletedLength();
            continue;
        }
        if (status == 416 && call.from > 0) {
            // The part is the whole file, or more: better to fetch it again than to guess.
            call.from = 0;
            content.Empty();
            continue;
        }
        if (status == 304) throw Failure{Code::Abort};
        if (status == 404) throw Failure{Code::NotFound};
        if (status == 403) throw Failure{Code::Forbidden};
        if (status != 200 && status != 206) throw Failure{Code::NoResponse};

        // A 200 starts at the file's first byte, also when only the rest was asked for, so the old
        // part must go before anything is written.
        if (status == 200 && content.lastTimeCompletedLength() > 0) content.Empty();
        if (const auto time = ParseTime(answer.header("Last-Modified"))) content.lastModified = time;
        return Receive(start, stop, answer, content);
    }
}

void WebRequestDownload::Receive(int start, const std::stop_token& stop, WebStream& answer,
                                 ContentDownload& content) {
    const auto begin = std::chrono::steady_clock::now();
    const int64_t before = content.lastTimeCompletedLength();
    // The answer's length covers only what is still to come: 1000 bytes at hand and 3000 announced
    // make 4000. An unknown length is negative and becomes 0.
    const int64_t total = answer.length() < 0 ? 0 : before + answer.length();
    int64_t received = 0;
    std::array<char, ContentDownload::BUFFER_SIZE> buffer;
    while (true) {
        if (stop.stop_requested()) throw Failure{Code::Cancel};
        size_t count = 0;
        try {
            count = answer.Read(buffer);
        } catch (const WebError& error) {
            if (error.cutShort) throw Failure{Code::UnmatchedLength};
            throw;
        }
        if (count == 0) break;
        content.Write(std::span(buffer).first(count));
        received += static_cast<int64_t>(count);

        const std::chrono::duration<double> time = std::chrono::steady_clock::now() - begin;
        // The average since this answer began, not the momentary speed: 102400 bytes in half a
        // second are 200. The lower bound keeps the division from meeting a zero time.
        const double speed = static_cast<double>(received) / bytesPerKilobyte / std::max(time.count(), 1e-6);
        std::unique_lock lock(mutex_);
        // Checked under the same lock as the update, so a run that has been replaced neither
        // overwrites the new one's numbers nor calls its listener.
        if (start != start_ || !running_) throw Failure{Code::Abort};
        completedSize_ = received;
        presentSize_ = before + received;
        totalSize_ = total;
        const bool tooFast = speedLimit_ > 0 && speed > static_cast<double>(speedLimit_);
        if (onDownloadUpdate_)
            onDownloadUpdate_(*this, static_cast<int64_t>(count), static_cast<float>(speed), progress());
        // Released before the pause, so that callers who read the state or cancel need not wait
        // for it.
        lock.unlock();
        if (tooFast) std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
    // What was there before gives way only to a file that is whole.
    if (before + received == 0) throw Failure{Code::UnmatchedLength};
    content.Complete();
}

// The caller must hold the mutex, as Run and Abort do. The first end of a run counts and later
// ones are ignored. `running_` is cleared before the listener is called, so an Abort or Start from
// inside it finds nothing left to end.
void WebRequestDownload::OnFailed(int start, ErrorCodeEnum code) {
    if (start != start_ || !running_) return;
    running_ = false;
    errorCode_ = code;
    LogError("OnFailed: {}", NameOf(code));
    LogError("{}\n==>ERROR_CODE:{}", url_ + localName_, NameOf(code));
    if (onDownloadError_) onDownloadError_(*this);
    // Unless the listener has started it again.
    if (start == start_) isDone_ = true;
}

}  // namespace game
