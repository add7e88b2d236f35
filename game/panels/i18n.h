// The words of panels and popups, in English and Chinese: I18N::Get("MUSIC_NAME"). They stand in the
// package's "words", a line each: MUSIC_NAME=Music|||音乐
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/ref.h"
#include "game/bridge/pv_language.h"

namespace engine {
class Font;
}

namespace game {

using namespace engine;

struct keyValuePair;

class I18N {
 public:
    // Does the player read Chinese? All others get English.
    static bool isChinese();
    // The player's language: the machine's, unless another one is set.
    static PVLanguage targetLang();
    static void targetLang(PVLanguage language);

    // Empty, with a log line, when there is none.
    static std::string Get(std::string_view key);
    static Ref<engine::Font> Font(bool isBold);

    // Any of the settings' texts that are for the shop where this copy is from.
    static std::optional<keyValuePair> GetRandomPromoteGame();

    // Reads more words. Later ones replace earlier ones of the same key.
    static void AddDataToDic(std::string_view lines);
};

}  // namespace game
