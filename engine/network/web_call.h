// What is asked of a server.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Is this an address, like "https://..." or "file://...", and no path of a file?
inline bool IsAddress(std::string_view text) { return text.find("://") != text.npos; }

struct WebCall {
    std::string url;
    // Like "Accept: image/png".
    std::vector<std::string> headers = {};
    // Posted to the server; without it, the call only gets something.
    std::optional<std::string> body = {};
    // Asks only for what lies from this byte on. Not every server cares: one that does answers 206.
    int64_t from = 0;
    // Seconds after which it is given up, however much has come; 0 stands for never.
    double timeout = 0;
    // The same for each time that the server says nothing at all.
    double silence = 60;
    // Bytes that the answer may have before it is given up; 0 stands for any number.
    int64_t most = 0;
    // How often the server may send it elsewhere.
    int redirects = 20;
    // Speaks HTTP/1.0, in which an answer comes in one piece.
    bool plain = false;
};

}  // namespace engine
