// What the program tells its makers. Everything goes to standard error; the switch keeps plain lines quiet.
#pragma once

#include <string_view>
#include <utility>

#include <fmt/core.h>

#include "engine/base/event.h"

namespace engine {

enum class LogKind { Plain, Warning, Error };

// Writes a line. Errors come through even when the log is switched off.
void Log(std::string_view text);
void LogWarning(std::string_view text);
void LogError(std::string_view text);

template <class First, class... Rest>
void Log(fmt::format_string<First, Rest...> format, First&& first, Rest&&... rest) {
    Log(fmt::format(format, std::forward<First>(first), std::forward<Rest>(rest)...));
}
template <class First, class... Rest>
void LogWarning(fmt::format_string<First, Rest...> format, First&& first, Rest&&... rest) {
    LogWarning(fmt::format(format, std::forward<First>(first), std::forward<Rest>(rest)...));
}
template <class First, class... Rest>
void LogError(fmt::format_string<First, Rest...> format, First&& first, Rest&&... rest) {
    LogError(fmt::format(format, std::forward<First>(first), std::forward<Rest>(rest)...));
}

// Are plain lines and warnings written?
bool LogSwitch();
void LogSwitch(bool on);

// Was a line that holds this text logged since the start, also while the log was off? All errors begin with
// "Error: ". Only the last few megabytes are remembered.
bool WasLogged(std::string_view text);

// Every line as it is logged, also the quiet ones; but not what the listeners log themselves. Lines of other
// threads are told with the next one of the main thread.
Event<LogKind, std::string_view>& OnLog();

}  // namespace engine
