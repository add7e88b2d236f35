// Texts, character by character.
#pragma once

#include <string>
#include <string_view>

namespace engine {

// Some programs write it before a text, of which it is no part.
inline constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";

// Takes the first character off a text that has one. A byte that begins none counts as U+FFFD.
char32_t TakeCharacter(std::string_view& text);

// The same text with small letters instead of A to Z; all others stay.
std::string Lower(std::string_view text);

}  // namespace engine
