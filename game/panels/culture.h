// Pictures and texts of the interface that follow the player's language.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace game {

using namespace engine;

class ICulturable {
 public:
    virtual ~ICulturable() = default;

    // Is it English?
    virtual bool IsDefaultLanguage() const;
    // Like "english".
    virtual std::string GetLanguageName() const;
};

class CultureImage final : public Image, public ICulturable {
 public:
    // For English, and for all others.
    Ref<Sprite> defaultLangSprite, otherLangSprite;

    MORE_FIELDS(Image, defaultLangSprite, otherLangSprite)

    // Takes what the language asks for. To be called when that changes.
    void OnLanguageSwitched();
    void OnFirstFrame() override { OnLanguageSwitched(); }
};

// Sits beside a text and fills it.
class CultureText final : public Component, public ICulturable {
 public:
    struct TextInfo {
        // The language's name, like "chinese".
        std::string langKey;
        // Without a text, this says where to find it.
        std::string key;
        std::string text;
        Ref<Font> font;
        // From the usual place.
        Vec2 offset{0, 0};

        FIELDS(langKey, key, text, font, offset)
    };

    // Who has fonts and texts where a language names none itself.
    static inline std::function<Ref<Font>()> OnDefaultLangFontLoad, OnOtherLangFontLoad;
    static inline std::function<std::string(const std::string&)> OnGetKeyValue;

    // For English, and for those that have none of their own.
    TextInfo defaultLangStr;
    std::vector<TextInfo> otherLangStrs;
    Vec2 originalPos{0, 0};

    FIELDS(defaultLangStr, otherLangStrs, originalPos)

    void OnLanguageSwitched();
    void OnFirstFrame() override { OnLanguageSwitched(); }

 private:
    void Apply(const TextInfo& info, const std::function<Ref<Font>()>& usualFont);
};

}  // namespace game
