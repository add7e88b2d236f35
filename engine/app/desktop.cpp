#include "engine/app/desktop.h"

#include <algorithm>
#include <cstdlib>
#include <memory>
#include <optional>
#include <sstream>

#include <SDL2/SDL.h>
#include <fmt/core.h>

#include "engine/app/app.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "engine/storage/data_folder.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

bool IsLink(const std::string& text) {
    const std::string small = Lower(text);
    // Blanks and the like have no place in a link.
    return std::ranges::all_of(text, [](unsigned char letter) { return letter > ' '; }) &&
           (small.starts_with("http://") || small.starts_with("https://") || small.starts_with("mailto:"));
}

// Desktops note it in a file of lines like XDG_PICTURES_DIR="$HOME/Pictures".
std::optional<fs::path> NotedPicturesFolder(const fs::path& home) {
    const char* config = std::getenv("XDG_CONFIG_HOME");
    const fs::path folder = config && fs::path(config).is_absolute() ? fs::path(config) : home / ".config";
    std::istringstream lines(ReadFile(folder / "user-dirs.dirs").value_or(""));
    constexpr std::string_view name = "XDG_PICTURES_DIR=\"", inHome = "$HOME/";
    for (std::string line; std::getline(lines, line);) {
        if (!line.starts_with(name)) continue;
        const std::string noted = line.substr(name.size(), line.rfind('"') - name.size());
        if (noted.starts_with(inHome)) return home / noted.substr(inHome.size());
        if (noted.starts_with('/')) return noted;
    }
    return {};
}

}  // namespace

void OpenLink(const std::string& link) {
    if (!IsLink(link)) return LogWarning("This is no link that can be opened: {}", link);
    if (!App::isPlayedByHand()) return Log("Would open {}", link);
    // Starts the desktop's own opener directly, without a shell.
    if (SDL_OpenURL(link.c_str()) != 0) LogWarning("{} can't be opened: {}", link, SDL_GetError());
}

void CopyToClipboard(const std::string& text) {
    if (App::isPlayedByHand() && SDL_SetClipboardText(text.c_str()) != 0)
        LogWarning("The text can't be copied: {}", SDL_GetError());
}

std::string DesktopLanguage() {
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> preferred(SDL_GetPreferredLocales(), SDL_free);
    if (!preferred || !preferred->language) return "";
    return preferred->country ? fmt::format("{}_{}", preferred->language, preferred->country)
                              : preferred->language;
}

fs::path PicturesFolder() {
    const char* home = std::getenv("HOME");
    if (!App::isPlayedByHand() || !home) return DataFolder::path() / "Pictures";
    return NotedPicturesFolder(home).value_or(fs::path(home) / "Pictures");
}

}  // namespace engine
