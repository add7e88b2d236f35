/*
 * Tests three components that fit a layout to the screen or to a shape: anchors that avoid
 * notches, a camera size that follows the screen, and text bent along a circle. Screen, world and
 * resources are shared, so each test sets up what it needs and resets the world at its end.
 */
#include <gtest/gtest.h>
#include <glm/geometric.hpp>

#include "engine/app/frame.h"
#include "engine/drawing/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "engine/screen/screen.h"
#include "engine/ui/ui_rect.h"
#include "game/spare/foundation/adjust_camera_size_to_reference_resolution.h"
#include "game/spare/foundation/adjust_ugui_anchor_to_notch_screen.h"
#include "game/spare/foundation/circle_text_mesh_pro_ui.h"
#include "game/spare/foundation/ugui_anchor.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using game::UGUIAnchor;

TEST(LayoutAdapters, PinnedElementsKeepClearOfNotches) {
    using enum UGUIAnchor::Side;
    struct Case {
        Vec2 screen;
        UGUIAnchor::Side side;
        Vec2 anchor, position;
    };
    // Length beyond twice the short side is split between both ends: (2340 - 2160) / 2 = 90 and
    // (2400 - 2160) / 2 = 120. Elements move inwards along the long side only, so Top stays put on
    // a wide screen, and BottomRight on a tall one moves just up.
    for (const auto& [screen, side, anchor, position] :
         {Case{{2160, 1080}, Right, {1, 0.5f}, {0, 0}}, Case{{2340, 1080}, Right, {1, 0.5f}, {-90, 0}},
          Case{{2400, 1080}, BottomLeft, {0, 0}, {120, 0}}, Case{{2400, 1080}, Top, {0.5f, 1}, {0, 0}},
          Case{{1080, 2400}, Top, {0.5f, 1}, {0, -120}}, Case{{1080, 2400}, BottomRight, {1, 0}, {0, 120}}}) {
        Screen::Open(ScreenKind::Offscreen, static_cast<int>(screen.x), static_cast<int>(screen.y), "test");
        world::Reset();
        SceneObject* element = SceneObject::Create("Element");
        element->Add<UGUIAnchor>()->side(side);
        element->Add<game::AdjustUGUIAnchorToNotchScreen>();
        const UiRect& rect = UiRect::Of(*element);
        EXPECT_EQ(rect.anchorMin(), anchor);
        EXPECT_EQ(rect.anchorMax(), anchor);
        EXPECT_NEAR(rect.position().x, position.x, 0.01f);
        EXPECT_NEAR(rect.position().y, position.y, 0.01f);
        world::Reset();
        Screen::Close();
    }
}

TEST(LayoutAdapters, CamerasSeeTheWholeWidth) {
    Screen::Open(ScreenKind::Offscreen, 1920, 1440, "test");
    world::Reset();
    for (const bool matchWidth : {false, true}) {
        SceneObject* eye = SceneObject::Create("Camera");
        // Kept inactive until matchWidth is set, so that activation already sees it.
        eye->active(false);
        const auto* camera = eye->Add<Camera>();
        eye->Add<game::AdjustCameraSizeToReferenceResolution>()->matchWidth = matchWidth;
        eye->active(true);
        // Matching the width raises the size by a third on this 1920 by 1440 screen: 5.4 * 1440 /
        // 1080 = 7.2.
        EXPECT_FLOAT_EQ(camera->size, matchWidth ? 7.2f : 5.4f);
    }
    world::Reset();
    Screen::Close();
}

TEST(LayoutAdapters, TextsBendAlongACircle) {
    world::Reset();
    TemporaryFolder package;
    package.Put("Font/Default.font", R"({"files": ["Quicksand-Bold.ttf"]})");
    Resources::Open(package.path);
    SceneObject* line = SceneObject::Create("Line");
    auto* text = line->Add<Text>();
    text->text = "oooooo o";
    auto* circle = line->Add<game::CircleTextMeshProUI>();
    RunFrame();
    // Each of the eight characters gets a child, the space included, and the text itself stops
    // drawing.
    ASSERT_EQ(line->childCount(), 8);
    EXPECT_FALSE(text->enabled());
    const SceneObject &first = *line->child(0), &last = *line->child(7);
    // The line is centred, so its ends mirror each other. They lie 100 from (0, -100), on a circle
    // whose top is at the origin, and the first letter leans to follow it.
    EXPECT_NEAR(first.localPosition().x, -last.localPosition().x, 0.1f);
    EXPECT_LT(first.localPosition().y, -10);
    EXPECT_NEAR(glm::distance(Vec2(first.localPosition()), Vec2(0, -100)), 100, 0.01f);
    EXPECT_GT(first.localRotation(), 20);

    // Copied now, because the next frame moves the letters.
    const float height = first.localPosition().y;
    text->alignment.y = 1;
    RunFrame();
    EXPECT_GT(line->child(0)->localPosition().y, height + 10) << "it goes up with its text";

    // A radius of 0 turns the bending off: the letters go and the plain text is shown again.
    circle->radius = 0;
    RunFrame();
    EXPECT_EQ(line->childCount(), 0);
    EXPECT_TRUE(text->enabled());
    world::Reset();
}
