/*
 * Multiplies the object's scale by 0.75, once at its creation, on screens that are too wide for
 * their height.
 */
#include "game/spare/frame/helpers/game_ipad_scaler.h"

#include "engine/scene/scene_object.h"
#include "engine/screen/screen.h"

namespace game {

COMPONENT(GameIpadScaler, "GameIpadScaler");

void GameIpadScaler::OnCreate() {
    // Height to width.
    constexpr float phone = 1.6777778f;
    const Vec2 screen = Screen::size();
    // A screen of 1536 by 2048 has 1.33, so it shrinks; 1080 by 2400 has 2.22 and stays.
    if (screen.y / screen.x < phone) object().localScale(object().localScale() * 0.75f);
}

}  // namespace game
