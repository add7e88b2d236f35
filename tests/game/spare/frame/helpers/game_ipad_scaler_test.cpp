/*
 * Opens a wide and a tall screen and checks the scale that GameIpadScaler gives its object. The
 * screen must be open before the component is added, since the scale is expected at once, without
 * a frame.
 */
#include "game/spare/frame/helpers/game_ipad_scaler.h"

#include <tuple>

#include <gtest/gtest.h>

#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "engine/screen/screen.h"

using namespace game;

TEST(GameIpadScalerTest, ThingsAreSmallerWhereTheScreenIsNoPhone) {
    world::Reset();
    for (const auto& [width, height, scale] : {std::tuple(192, 108, 0.75f), std::tuple(108, 192, 1.0f)}) {
        Screen::Open(ScreenKind::Offscreen, width, height, "Phone");
        SceneObject* panel = SceneObject::Create("Panel");
        panel->Add<GameIpadScaler>();
        EXPECT_EQ(panel->localScale(), Vec2(scale));
        Screen::Close();
    }
    world::Reset();
}
