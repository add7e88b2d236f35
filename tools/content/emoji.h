// Pictures of the colour emoji font, which content may place in its drawings.
#pragma once

#include <string>
#include <string_view>

// The picture of a character as a PNG file's bytes, 136 by 128 pixels. Throws std::runtime_error when the
// font or the character is missing.
std::string_view EmojiPicture(char32_t character);

// Replaces each href="emoji:1f9f8" by the picture of that character.
std::string PlaceEmoji(std::string_view svg);
