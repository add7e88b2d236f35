/*
 * Fills a button's picture, word and click in one call, and leaves out the parts that are not
 * given, so a later call can change just one of them.
 */
#include "game/spare/panels/icon_text_button.h"

#include <utility>

#include "engine/drawing/font.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/foundation/extensions.h"
#include "game/panels/i18n.h"

namespace game {

COMPONENT(IconTextButton, "IconTextButton");

void IconTextButton::Set(Ref<Sprite> iconSprite, std::string_view nameKey,
                         std::function<void(SceneObject&, PointerEvent&)> onClick, int fontSize) {
    if (iconSprite) icon->sprite = iconSprite;
    if (!nameKey.empty()) {
        btnName->text = I18N::Get(nameKey);
        btnName->font = I18N::Font(true);
        // The size counts only together with a word; without a nameKey it is ignored.
        if (fontSize != 0) btnName->size = static_cast<float>(fontSize);
    }
    if (onClick) PAVEN::Extensions::OnUpClick(object(), std::move(onClick));
}

}  // namespace game
