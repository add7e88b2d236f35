// What the program asks of the desktop around it. While nobody plays by hand, nothing outside the program is
// opened or changed.
#pragma once

#include <filesystem>
#include <string>

namespace engine {

// Opens a link in the player's own browser or mail program. Only http, https and mailto are links; all else
// is logged and left alone.
void OpenLink(const std::string& link);

// Puts a text where the player can paste it from.
void CopyToClipboard(const std::string& text);

// The player's language and country, like "en_US" or "fr"; empty when the desktop does not say.
std::string DesktopLanguage();

// Where the player keeps pictures.
std::filesystem::path PicturesFolder();

}  // namespace engine
