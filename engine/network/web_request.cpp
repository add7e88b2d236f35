#include "engine/network/web_request.h"

#include <array>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <stop_token>
#include <utility>

#include <fmt/core.h>

#include "engine/base/background.h"
#include "engine/base/fail.h"
#include "engine/network/escape.h"
#include "engine/network/web_stream.h"

namespace engine {

namespace {

constexpr std::string_view fileScheme = "file://";

// The answer of a request that is not done.
const std::string nothing;

}  // namespace

struct WebRequest::State {
    explicit State(WebCall itsCall) : call(std::move(itsCall)) {}

    void ReadLocalFile();
    void Ask(const std::stop_token& token);
    void Finish();

    const WebCall call;
    std::atomic<int64_t> received = 0;
    std::stop_source stop{std::nostopstate};

    std::string error, body;
    int status = 0;

    // Guards nothing but the end: before it, only the request's own thread touches the answer.
    std::atomic<bool> done = false;
    std::mutex mutex;
    std::condition_variable finished;
};

void WebRequest::State::ReadLocalFile() {
    const std::string path = call.url.substr(fileScheme.size());
    for (const std::string& spelling : {path, Unescape(path)}) {
        std::error_code none;
        if (!std::filesystem::is_regular_file(spelling, none)) continue;
        std::ifstream file(spelling, std::ios::binary);
        body.resize(std::filesystem::file_size(spelling, none));
        if (!file.read(body.data(), static_cast<std::streamsize>(body.size()))) break;
        received = static_cast<int64_t>(body.size());
        status = 200;
        return;
    }
    body.clear();
    status = 404;
    error = "there is no such file, or it can't be read";
}

void WebRequest::State::Ask(const std::stop_token& token) {
    try {
        WebStream answer(call, token);
        status = answer.status();
        if (status >= 400) error = fmt::format("the server answered {}", status);
        std::array<char, 16384> piece;
        while (size_t count = answer.Read(piece)) {
            body.append(piece.data(), count);
            received += static_cast<int64_t>(count);
            if (call.most > 0 && received > call.most) Fail("the answer is larger than {} bytes", call.most);
        }
    } catch (const std::exception& reason) {
        error = reason.what();
    }
}

void WebRequest::State::Finish() {
    std::scoped_lock lock(mutex);
    done = true;
    finished.notify_all();
}

WebRequest::WebRequest(WebCall call) : state_(std::make_shared<State>(std::move(call))) {
    if (url().starts_with(fileScheme)) {
        state_->ReadLocalFile();
        state_->Finish();
        return;
    }
    state_->stop = RunInBackground([state = state_](const std::stop_token& token) {
        state->Ask(token);
        state->Finish();
    });
}

const std::string& WebRequest::url() const { return state_->call.url; }

bool WebRequest::done() const { return state_->done; }

int64_t WebRequest::received() const { return state_->received; }

bool WebRequest::Wait(double seconds) const {
    const auto isDone = [this] { return done(); };
    std::unique_lock lock(state_->mutex);
    if (seconds == std::numeric_limits<double>::infinity()) {
        state_->finished.wait(lock, isDone);
        return true;
    }
    return state_->finished.wait_for(lock, std::chrono::duration<double>(seconds), isDone);
}

void WebRequest::Cancel() const { state_->stop.request_stop(); }

const std::string& WebRequest::error() const { return done() ? state_->error : nothing; }

int WebRequest::status() const { return done() ? state_->status : 0; }

const std::string& WebRequest::body() const { return done() ? state_->body : nothing; }

}  // namespace engine
