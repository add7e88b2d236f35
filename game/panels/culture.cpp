#include "game/panels/culture.h"

#include <algorithm>

#include "engine/drawing/font.h"
#include "game/foundation/switch_object_by_language.h"

namespace game {

COMPONENT(CultureImage, "CultureImage");
COMPONENT(CultureText, "CultureText");

bool ICulturable::IsDefaultLanguage() const { return GetLanguageName() == "english"; }

std::string ICulturable::GetLanguageName() const { return SwitchObjectByLanguage::GetLanguage(); }

void CultureImage::OnLanguageSwitched() {
    sprite = IsDefaultLanguage() ? defaultLangSprite : otherLangSprite;
}

void CultureText::OnLanguageSwitched() {
    const auto own = std::ranges::find(otherLangStrs, GetLanguageName(), &TextInfo::langKey);
    if (IsDefaultLanguage() || own == otherLangStrs.end()) {
        Apply(defaultLangStr, OnDefaultLangFontLoad);
    } else {
        Apply(*own, OnOtherLangFontLoad);
    }
}

void CultureText::Apply(const TextInfo& info, const std::function<Ref<Font>()>& usualFont) {
    UiRect::Of(object()).position(originalPos + info.offset);
    Text& label = *object().GetOrAdd<Text>();
    label.text = info.text.empty() && OnGetKeyValue ? OnGetKeyValue(info.key) : info.text;
    label.font = !info.font && usualFont ? usualFont() : info.font;
}

}  // namespace game
