/*
 * Checks the helpers that place, cover, switch and sort parts of the interface. Most checks
 * compare pixels or positions on an offscreen screen, whose size Resize can change. Many helpers
 * do their work in a frame, so fields are set first, then a frame runs, then the result is read.
 */
#include <cstdlib>

#include <glm/geometric.hpp>

#include "game/spare/panels/library/game_view_anchor.h"
#include "game/spare/panels/library/game_view_layer_scalar.h"
#include "game/spare/panels/library/safe_area_ugui.h"
#include "game/spare/panels/library/shape_mask_adapter.h"
#include "game/spare/panels/library/sort_layer_helper_script.h"
#include "game/spare/panels/library/toggle_image.h"
#include "game/spare/panels/library/ugui_tools.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/ui/page.h"

using namespace engine;
using namespace game::PVLibraryTarnUGUI;
using game::PAVEN::MODULE::SafeAreaUGUI;
using game::PAVEN::MODULE::SortLayerHelperScript;

namespace {

constexpr Color redPaint{1, 0, 0, 1};

class LayoutHelpersTest : public Page {
 protected:
    LayoutHelpersTest() { Resources::Open(std::getenv("KITE_PACKAGE_DIR")); }
    // The safe area belongs to the screen as a whole and would otherwise stay for the tests that
    // follow.
    ~LayoutHelpersTest() override { Screen::safeArea(std::nullopt); }

    // A new screen replaces the old one, and the frame lets the layout follow.
    static void Resize(Vec2 size) {
        Screen::Close();
        Screen::Open(ScreenKind::Offscreen, static_cast<int>(size.x), static_cast<int>(size.y), "test");
        RunFrame();
    }
};

}  // namespace

TEST_F(LayoutHelpersTest, KeepsTheEndsOfLongScreensFree) {
    const UiRect& rect = Lay("Panel", {{0, 0}, {10, 10}}, canvas->object())->rect();
    rect.object().Add<SafeAreaUGUI>();
    auto* anchor = SceneObject::Create("Pinned")->Add<GameViewAnchor>();
    anchor->anchorPostion = GameViewAnchorPos::Bottom_Right;
    struct Case {
        Vec2 screen;
        Rect safe;
        // In pixels: the panel, and where the bottom right of the safe area is.
        Rect panel;
        Vec2 pinned;
    };
    // The panel goes by the shape of the screen: it stays whole at 1920 by 1080 and loses 100
    // pixels at both ends of a side of 2340, so 2240 is its far edge. The safe area, which begins
    // at 50 and 132 in the first two cases, doesn't move it. The anchor does heed it, as its
    // heights of 20 and 63 show.
    for (const auto& [screen, safe, expected, pinned] :
         {Case{{1920, 1080}, {{50, 20}, {1920, 1080}}, {{0, 0}, {1920, 1080}}, {1920, 20}},
          Case{{2340, 1080}, {{132, 63}, {2208, 1080}}, {{100, 0}, {2240, 1080}}, {1976, 63}},
          Case{{1080, 2340}, {{0, 0}, {1080, 2340}}, {{0, 100}, {1080, 2240}}, {1080, 100}}}) {
        SCOPED_TRACE(screen.x);
        // The safe area comes first, because Resize runs the frame in which both helpers look at
        // it.
        Screen::safeArea(safe);
        Resize(screen);
        EXPECT_LT(glm::distance(rect.anchorMin() * screen, expected.min), 0.1f);
        EXPECT_LT(glm::distance(rect.anchorMax() * screen, expected.max), 0.1f);
        EXPECT_LT(glm::distance(camera->ToScreen(anchor->object().worldPosition()), pinned), 0.1f);
    }
    // Without ConformY the top is the edge of the screen, 2340, and not 2240. The middle of the
    // width is 540.
    anchor->ConformY = false;
    anchor->anchorPostion = GameViewAnchorPos::Top;
    RunFrame();
    EXPECT_LT(glm::distance(camera->ToScreen(anchor->object().worldPosition()), {540, 2340}), 0.1f);

    SceneObject* bare = SceneObject::Create("Bare");
    const ErrorLines errors;
    // SafeAreaUGUI needs a UiRect. Without one it reports an error and its object is destroyed.
    bare->Add<SafeAreaUGUI>();
    EXPECT_TRUE(bare->leaving());
    EXPECT_EQ(errors.lines.size(), 1u);
}

TEST_F(LayoutHelpersTest, ACoverClosesAroundItsTarget) {
    canvas->object().Add<CanvasScaler>()->referenceSize({200, 100});
    auto* target = Lay("Target", {{40, 20}, {80, 60}}, canvas->object(), redPaint);
    // The cover is laid after the target and lies over it, so red can be seen only through the
    // hole.
    auto* cover = Lay("Cover", {{0, 0}, {200, 100}}, canvas->object(), {0, 0, 1, 1});
    cover->materials = {Material::Create("ShapeMask")};
    auto* mask = cover->object().Add<ShapeMaskAdapter>();
    mask->target = target->rect();
    RunFrame();
    EXPECT_EQ(PixelAt(60, 40), red);
    EXPECT_EQ(PixelAt(150, 50), black) << "nothing is covered yet";
    Resize({300, 100});
    EXPECT_EQ(PixelAt(290, 50), black) << "nor on longer screens";
    Resize({200, 100});
    // At 1 the hole has shrunk to the target. The points below lie 3 pixels inside or outside its
    // edges, such as 43 and 37 around the left edge at 40.
    mask->scale = 1;
    RunFrame();
    for (const Vec2 inside : {Vec2(43, 23), Vec2(77, 57)}) EXPECT_EQ(PixelAt(inside.x, inside.y), red);
    for (const Vec2 outside : {Vec2(37, 40), Vec2(83, 40), Vec2(60, 17), Vec2(60, 63), Vec2(150, 50)})
        EXPECT_EQ(PixelAt(outside.x, outside.y), blue);
}

TEST_F(LayoutHelpersTest, ATapTogglesAnImage) {
    auto* image = Lay<ToggleImage>("Toggle", {{0, 0}, {50, 50}}, canvas->object());
    image->OffSprite = Sprite::Create(Texture::Create(Picture(2, 2, red)));
    image->OnSprite = Sprite::Create(Texture::Create(Picture(2, 2, green)));
    std::string told;
    image->OnValueChanged.Add([&](bool on) { told += on ? "on " : "off "; });
    EXPECT_EQ(PixelAt(25, 25), red);
    Tap({25, 25});
    EXPECT_EQ(PixelAt(25, 25), green);
    // It is on already, but setting it tells the handlers again, hence the second "on".
    image->IsOn(true);
    Tap({25, 25});
    EXPECT_EQ(told, "on on off ");
}

TEST_F(LayoutHelpersTest, TheRootOfTheInterfaceStaysWithWhatItNeeds) {
    // Without an object of its own to use, SetUI builds a root, which is kept when scenes change.
    UGUITools::SetUI(nullptr);
    ASSERT_TRUE(UGUITools::uiRoot);
    SceneObject& root = UGUITools::uiRoot->object();
    EXPECT_EQ(Scenes::kept(), std::vector{&root});
    EXPECT_EQ(UGUITools::GetUIRootSrc<CanvasScaler>()->match(), 0.5f);
    EXPECT_EQ(UGUITools::UICamera()->object().name(), "UI Camra");

    const auto sprite = Sprite::Create(Texture::Create(Picture(60, 40, green)));
    sprite->name = "Play";
    int taps = 0;
    // The button takes its name and size from the sprite and lies in the middle of its parent,
    // where the tap goes.
    SceneObject* button = UGUITools::AddButton(&root, sprite, [&] { taps++; });
    EXPECT_EQ(button->name(), "Play");
    EXPECT_EQ(button->Get<UiRect>()->size(), Vec2(60, 40));
    EXPECT_EQ(PixelAt(100, 50), green);
    Tap({100, 50});
    EXPECT_EQ(taps, 1);

    auto* own = SceneObject::Create("Own", &canvas->object())->Add<Camera>();
    own->size = 3;
    // Given an object that has a camera, SetUI uses that camera and leaves its size alone.
    UGUITools::SetUI(&canvas->object());
    EXPECT_EQ(UGUITools::UICamera(), own);
    EXPECT_EQ(own->size, 3);
}

TEST_F(LayoutHelpersTest, AWholeTreeTakesOnePlaceInTheOrder) {
    SceneObject* tree = SceneObject::Create("Tree");
    const Renderer* leaf = SceneObject::Create("Leaf", tree)->Add<SpriteRenderer>();
    auto* helper = tree->Add<SortLayerHelperScript>();
    helper->LayerValue(7);
    EXPECT_EQ(leaf->order(), 0) << "nothing was collected yet";
    // Setting the name collects the renderers below the tree and gives them the value from before
    // as well.
    helper->LayerName("UI");
    EXPECT_EQ(leaf->order(), 7);
    EXPECT_EQ(leaf->sortingLayer(), "UI");

    auto* layer = SceneObject::Create("Layer")->Add<GameViewLayerScalar>();
    canvas->object().Add<CanvasScaler>();
    layer->referenceCanvas = canvas->object().Get<CanvasScaler>();
    RunFrame();
    // The layer follows the scale of the canvas, a hundred times as large.
    EXPECT_EQ(layer->object().localScale(), canvas->object().localScale() * 100.0f);
}
