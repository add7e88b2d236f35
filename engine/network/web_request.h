// Asks a server, or reads a local file, while the game goes on.
//
//     WebRequest news({.url = address, .timeout = 5});
//     co_await news;
//     if (news.error().empty()) Show(news.body());
#pragma once

#include <cstdint>
#include <limits>
#include <memory>
#include <string>
#include <string_view>

#include "engine/network/web_call.h"

namespace engine {

// Copies stand for the same request. It goes on when all of them are gone, but it never holds up the end of
// the program.
class WebRequest {
 public:
    // Sends it. A file:// address is read at once, whether its path is escaped or not.
    explicit WebRequest(WebCall call);

    // The address that was asked for.
    const std::string& url() const;
    bool done() const;
    // Bytes that have come so far.
    int64_t received() const;

    // Stops everything until it is done, or for so many seconds. Answers whether it is done.
    bool Wait(double seconds = std::numeric_limits<double>::infinity()) const;
    // Gives it up, with an error.
    void Cancel() const;

    // --- The answer; empty until it is done.

    // What went wrong: no connection, an answer that was cut off, or a status from 400 on.
    const std::string& error() const;
    // Like 200; 0 when there was no answer. A missing file gives 404.
    int status() const;
    const std::string& body() const;

 private:
    struct State;
    std::shared_ptr<State> state_;
};

}  // namespace engine
