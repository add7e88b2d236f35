// A server's answer, read piece by piece. It waits for the network, so it is for threads beside the game; the
// game itself uses a WebRequest.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <stdexcept>
#include <stop_token>
#include <string>
#include <string_view>

#include "engine/network/web_call.h"

namespace engine {

// Why there is no answer, or no more of it.
struct WebError : std::runtime_error {
    using std::runtime_error::runtime_error;
    // Did it only take too long?
    bool timedOut = false;
    // Did the server end before it had sent all that it announced?
    bool cutShort = false;
};

class WebStream {
 public:
    // Waits until the answer begins. Throws a WebError when there is none, and when the address is neither
    // http nor https. The token ends every wait at once, with a WebError too.
    explicit WebStream(const WebCall& call, std::stop_token stop = {});
    ~WebStream();

    // Like 200, or 404 when the server has no such thing; what follows then is only its excuse.
    int status() const;
    // Bytes of this answer; -1 when the server doesn't say.
    int64_t length() const;
    // One of the answer's headers, like "Last-Modified"; empty when it has none of that name.
    std::string header(std::string_view name) const;

    // Waits for more, and answers how many bytes came; 0 is the end. Throws a WebError when the answer was
    // cut off.
    size_t Read(std::span<char> buffer);

 private:
    struct Transfer;
    std::unique_ptr<Transfer> transfer_;
};

}  // namespace engine
