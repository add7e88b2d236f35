/*
 * Lays coloured elements on canvases and checks which colour single pixels show and what HitTest
 * finds under a point. The canvas from Page starts in Camera mode on a screen of 200 by 100, and
 * the tests then change its order, camera, mode, groups or masks. Where elements overlap, the
 * points are chosen so that each one tells a different layer apart.
 */
#include "engine/ui/canvas.h"

#include <glm/geometric.hpp>

#include "engine/pointer/hit.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/canvas_scaler.h"
#include "engine/ui/rect_mask.h"
#include "tests/engine/ui/page.h"

using namespace engine;

namespace {

constexpr Color redPaint{1, 0, 0, 1}, greenPaint{0, 1, 0, 1}, bluePaint{0, 0, 1, 1};

using CanvasTest = Page;

}  // namespace

TEST_F(CanvasTest, FillsTheViewOfItsCamera) {
    // A rectangle covers its lower edge but not its upper one: pixel 9 is the last inside, pixel
    // 10 the first outside.
    Lay("Corner", {{0, 0}, {10, 10}}, canvas->object(), redPaint);
    EXPECT_EQ(PixelAt(9, 9), red);
    EXPECT_EQ(PixelAt(10, 10), black);
    // Neither moving the camera nor doubling its view may shift the canvas on the screen.
    camera->object().localPosition({30, 40});
    camera->size = 2;
    EXPECT_EQ(PixelAt(9, 9), red);
    EXPECT_EQ(PixelAt(10, 10), black);
}

TEST_F(CanvasTest, GrowsWithTheScreen) {
    auto* scaler = canvas->object().Add<CanvasScaler>();
    scaler->referenceSize({400, 400});
    // Matching the width gives 400 units for 200 pixels, a scale of 0.5; matching the height gives
    // 400 for 100, a scale of 0.25. Halfway is their geometric mean, about 0.35355, and 200 /
    // 0.35355 is 565.685.
    struct {
        float match;
        Vec2 size;
    } cases[] = {{0, {400, 200}}, {1, {800, 400}}, {0.5f, {565.685f, 282.843f}}};
    for (const auto& each : cases) {
        scaler->match(each.match);
        const Vec2 size = UiRect::Of(canvas->object()).size();
        EXPECT_NEAR(size.x, each.size.x, 0.01f);
        EXPECT_NEAR(size.y, each.size.y, 0.01f);
        EXPECT_NEAR(canvas->scale(), 200 / each.size.x, 1e-5f);
    }
}

TEST_F(CanvasTest, DrawsInTreeOrder) {
    Image* back = Lay("Back", {{0, 0}, {100, 100}}, canvas->object(), redPaint);
    Lay("OnBack", {{0, 0}, {50, 100}}, back->object(), greenPaint);
    Lay("Front", {{0, 0}, {100, 50}}, canvas->object(), bluePaint);
    // All three lie at (25, 25), where the later sibling wins; at (25, 75) a child covers its
    // parent; at (75, 75) there is only Back.
    EXPECT_EQ(PixelAt(25, 25), blue);
    EXPECT_EQ(PixelAt(25, 75), green);
    EXPECT_EQ(PixelAt(75, 75), red);
    back->object().Add<engine::Canvas>();
    EXPECT_EQ(PixelAt(25, 25), blue) << "a canvas inside another is an element like any other";
    EXPECT_EQ(PixelAt(25, 75), green);
    // Back has a canvas of its own by now, yet it disappears with the outer one.
    canvas->enabled(false);
    EXPECT_EQ(PixelAt(75, 75), black);
}

TEST_F(CanvasTest, LiesOverWhatCamerasDraw) {
    // Neither standing at -5 nor an order of 9000 lifts the picture above the canvas.
    Put(Picture(200, 100, white), {0, 0, -5})->order(9000);
    Lay("Page", {{0, 0}, {90, 100}}, canvas->object(), redPaint);
    EXPECT_EQ(PixelAt(50, 50), red) << "it is in front of the world";
    EXPECT_EQ(PixelAt(100, 50), white);

    auto* popup = SceneObject::Create("Popup")->Add<engine::Canvas>();
    auto* blocker = SceneObject::Create("Blocker")->Add<engine::Canvas>();
    Image* card = Lay("Card", {{0, 0}, {60, 100}}, popup->object(), greenPaint);
    Lay("Blue", {{0, 0}, {30, 100}}, blocker->object(), bluePaint);
    // Blocker was made after Popup, so the negative order is what puts it below.
    blocker->order(-1);
    EXPECT_EQ(PixelAt(20, 50), green) << "by their order";
    EXPECT_EQ(HitTest({20, 50}).object, &card->object());
    blocker->order(1);
    EXPECT_EQ(PixelAt(20, 50), blue);
    EXPECT_EQ(PixelAt(50, 50), green);
    EXPECT_EQ(PixelAt(80, 50), red);
    EXPECT_EQ(HitTest({50, 50}).object, &card->object());

    // The first canvas belongs to this camera and vanishes with its layers. Popup kept the mode it
    // was made with and stays.
    camera->layers = 0;
    EXPECT_EQ(PixelAt(80, 50), black) << "what a camera shows goes with it";
    EXPECT_EQ(PixelAt(50, 50), green);
}

TEST_F(CanvasTest, IsShownByItsOwnCameraOnly) {
    Lay("Veil", {{0, 0}, {100, 100}}, canvas->object(), {1, 0, 0, 0.5f});
    Camera* over = SceneObject::Create("Over")->Add<Camera>();
    over->size = camera->size;
    over->depth = 1;
    // Half of 255 over black rounds to 128; if both cameras drew the veil, the red would be about
    // 191.
    EXPECT_EQ(PixelAt(50, 50).r, 128) << "not twice";
    canvas->camera(over);
    EXPECT_EQ(PixelAt(50, 50).r, 128);
    // The canvas does not fall back to the first camera, which is still on.
    over->enabled(false);
    EXPECT_EQ(PixelAt(50, 50), black);
}

TEST_F(CanvasTest, CanStandInTheWorld) {
    canvas->mode(CanvasMode::World);
    // One unit of the world is 100 pixels here. The canvas becomes 0.4 by 0.2 units around x 0.5,
    // which is pixels 130 to 170 across and 40 to 60 up.
    canvas->object().localScale({0.01f, 0.01f});
    UiRect::Of(canvas->object()).size({40, 20});
    canvas->object().localPosition({0.5f, 0, 0});
    Image* card = Lay("Card", {{0, 0}, {40, 20}}, canvas->object(), redPaint);
    EXPECT_EQ(PixelAt(131, 41), red);
    EXPECT_EQ(PixelAt(129, 41), black);
    // The way back from the screen must lead to the card's own lower left corner, in its own
    // units.
    EXPECT_LT(glm::distance(card->rect().FromScreen({130, 40}), card->rect().rect().min), 1e-3f);
    EXPECT_EQ(HitTest({150, 50}).object, &card->object());
    EXPECT_NEAR(canvas->scale(), 1, 1e-5f);
}

TEST_F(CanvasTest, GroupsFadeAndMasksClipAllBelowThem) {
    Image* list = Lay("List", {{20, 20}, {80, 80}}, canvas->object(), {0, 0, 0, 0});
    // The row reaches from 10 to 110 on the screen, beyond the list on both sides, so the mask has
    // to cut it at 20 and at 80.
    Image* row = Lay("Row", {{-10, 0}, {100, 30}}, list->object(), redPaint);
    EXPECT_EQ(PixelAt(15, 30), red);
    list->object().Add<RectMask>();
    EXPECT_EQ(PixelAt(15, 30), black);
    EXPECT_EQ(PixelAt(20, 30), red);
    EXPECT_EQ(PixelAt(79, 30), red);
    EXPECT_EQ(PixelAt(80, 30), black);

    // The alphas of nested groups multiply: 0.8 * 0.5 * 255 is 102.
    list->object().Add<CanvasGroup>()->alpha(0.8f);
    row->object().Add<CanvasGroup>()->alpha(0.5f);
    EXPECT_EQ(PixelAt(50, 30).r, 102);
    canvas->object().Add<CanvasGroup>()->enabled(false);
    EXPECT_EQ(PixelAt(50, 30).r, 102);
}

TEST_F(CanvasTest, FingersFeelWhatCanBeTouched) {
    UiRect* window = Lay<UiRect>("Window", {{0, 0}, {200, 100}}, canvas->object());
    window->object().Add<RectMask>();
    Image* veil = Lay("Veil", {{0, 0}, {200, 100}}, window->object(), {0, 0, 0, 0});
    // A frame runs before each question, so that the change just made has taken hold.
    const auto felt = [] {
        RunFrame();
        return HitTest({50, 50}).onUi;
    };
    EXPECT_TRUE(felt()) << "though it can't be seen";

    auto* group = canvas->object().Add<CanvasGroup>();
    // Each entry must put back exactly what it changed, because the next one starts from a veil
    // that is felt again.
    struct {
        const char* what;
        std::function<void(bool)> set;
    } switches[] = {
        {"the element", [&](bool on) { veil->touchable = on; }},
        {"its canvas", [&](bool on) { canvas->touchable = on; }},
        {"the switch of its canvas", [&](bool on) { canvas->enabled(on); }},
        {"its camera", [&](bool on) { camera->layers = on ? ~0u : 0; }},
        {"its group", [&](bool on) { group->blocksTouches = on; }},
        {"its size", [&](bool on) { veil->object().localScale(on ? Vec2(1) : Vec2(0)); }},
        {"its switch", [&](bool on) { veil->enabled(on); }},
        {"its mask", [&](bool on) { window->offsetMin(on ? Vec2(0) : Vec2(60, 0)); }},
        {"its parent", [&](bool on) { veil->object().parent(on ? &window->object() : nullptr); }},
    };
    for (const auto& each : switches) {
        each.set(false);
        EXPECT_FALSE(felt()) << each.what;
        each.set(true);
        EXPECT_TRUE(felt()) << each.what;
    }
    // Unlike blocksTouches above, this leaves the element in the way of the finger.
    group->interactable = false;
    EXPECT_TRUE(felt()) << "it still shields what lies behind";
}
