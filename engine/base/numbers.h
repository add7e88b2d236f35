// Numbers that stand in texts.
#pragma once

#include <charconv>
#include <optional>
#include <string_view>
#include <system_error>

namespace engine {

// The number that the whole text is, with a decimal point whatever the locale; nothing when it is anything
// else. A base may follow for whole numbers: ReadNumber<int>("ff", 16).
template <class Number, class... Base>
std::optional<Number> ReadNumber(std::string_view text, Base... base) {
    Number number{};
    const char* const end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number, base...);
    return error == std::errc() && stop == end ? std::optional(number) : std::nullopt;
}

}  // namespace engine
