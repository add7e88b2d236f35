// Keeps what goes wrong in one piece of the game's code from the rest.
#pragma once

#include <string_view>

namespace engine {

class Object;

// Logs the exception under way, with whose code threw it. Only for catch blocks.
void LogCaught(const Object* owner, std::string_view what);

// Runs a piece of the game's code. What it throws ends only that piece, and is logged with where it happened.
template <class Code>
void RunGuarded(const Object* owner, std::string_view what, Code&& code) {
    try {
        code();
    } catch (...) {
        LogCaught(owner, what);
    }
}

}  // namespace engine
