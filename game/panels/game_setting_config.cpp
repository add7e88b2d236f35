/*
 * Picks the follow button's picture by the player's language, through the virtual getters, so
 * overridden icons count too.
 */
#include "game/panels/game_setting_config.h"

#include "engine/drawing/font.h"
#include "engine/motion/curve.h"
#include "engine/ui/canvas.h"
#include "game/panels/i18n.h"

namespace game {

SETTINGS(GameSettingConfig);

Ref<Sprite> GameSettingConfig::FollowBtnIcon() const {
    return I18N::isChinese() ? TikTokIcon() : FacebookIcon();
}

}  // namespace game
