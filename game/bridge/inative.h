// How the game speaks with what it runs on: by a number for what it wants, and one text with all that belongs
// to it.
#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>

#include "game/bridge/pv_native_action.h"

namespace game::PAVEN {

// A part of a request's text. Yes and no are written as 1 and 0.
struct Part {
    std::string text;

    Part(std::string_view itsText) : text(itsText) {}
    Part(const std::string& itsText) : text(itsText) {}
    Part(const char* itsText) : text(itsText) {}
    Part(char letter) : text(1, letter) {}
    Part(bool yes) : text(yes ? "1" : "0") {}
    Part(int number) : text(std::to_string(number)) {}
    Part(int64_t number) : text(std::to_string(number)) {}
    // The shortest text that gives the same number.
    Part(float number);

    // Always with two digits after the point.
    static Part WithCents(float number);
};

std::string Join(std::string_view separator, std::initializer_list<Part> parts);

// What the host can do is listed by families, each in a class of its own that stands on this one.
class INative {
 public:
    using Action = PVNativeAction;
    // Hears an answer: the tag of the request, and a value.
    using Callback = std::function<void(int tag, const std::string& value)>;

    virtual ~INative() = default;

    // Asks for something that needs no answer.
    virtual void CallAction_Void(int action, const std::string& param) = 0;
    // The answer comes in a later frame.
    virtual void CallAction_Void_Callback(int action, int tag, const std::string& param,
                                          Callback callback) = 0;
    // The answer comes at once.
    virtual std::string CallAction_Retstr(int action, const std::string& param) = 0;

    // Has the game told the host that it is there?
    bool s_started = false;

 protected:
    void Send(int action, const std::string& param = {}) { CallAction_Void(action, param); }
    std::string Ask(int action, const std::string& param = {}) { return CallAction_Retstr(action, param); }

    // Some requests before the start are so wrong that the game ends with this error. Says whether it goes
    // on.
    bool NeedsStart(std::string_view error) const;
};

}  // namespace game::PAVEN
