// How a piece of code gives up: with the reason, for whoever catches it to log or to show.
#pragma once

#include <stdexcept>
#include <utility>

#include <fmt/core.h>

namespace engine {

// Throws it as a std::runtime_error, put together like a log line.
template <class... Args>
[[noreturn]] void Fail(fmt::format_string<Args...> reason, Args&&... args) {
    throw std::runtime_error(fmt::format(reason, std::forward<Args>(args)...));
}

}  // namespace engine
