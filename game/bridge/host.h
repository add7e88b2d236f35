// What stands at the other end of the bridge and does what the game can't do by itself.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace game::PAVEN {

// A static operation of one of the host's classes, and what it is called with.
struct HostCall {
    std::string_view type, method;
    int action;
    // Only for requests that are answered later.
    std::optional<int> tag = {};
    std::string param = {};
};

class Host {
 public:
    virtual ~Host() = default;

    // Does it, and answers at once; with nothing when no answer is wanted now.
    virtual std::string Call(const HostCall& call) = 0;

    // The one in use: that of the desktop, unless another took its place.
    static Host& Current();
    static void Current(std::unique_ptr<Host> host);

    // Answers a request. The bridge hears it at the start of the next frame.
    static void Answer(int tag, std::string_view value, int action);
};

}  // namespace game::PAVEN
