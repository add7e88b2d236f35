// The player's language by its name, like "english".
#pragma once

#include <string>

namespace game {

class LocalizeUtil {
 public:
    // Lets the settings take over a phone's language. All kinds of Chinese are one there.
    static void SetLanuage();
    static std::string GetLanguage();
    static bool IsChinese() { return GetLanguage() == "chinese"; }

 private:
    static inline std::string currentLanguage;
};

}  // namespace game
