// Texts, character by character.
#pragma once

#include <string>
#include <string_view>

namespace engine {

// Takes the first character off a text that has one. A byte that begins none counts as U+FFFD.
char32_t TakeCharacter(std::string_view& text);

// The same text with small letters instead of A to Z; all others stay.
std::string Lower(std::string_view text);

}  // namespace engine
