#include "engine/ui/canvas.h"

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
    Lay("Corner", {{0, 0}, {10, 10}}, canvas->object(), redPaint);
    EXPECT_EQ(PixelAt(9, 9), red);
    EXPECT_EQ(PixelAt(10, 10), black);
    camera->object().localPosition({30, 40});
    camera->size = 2;
    EXPECT_EQ(PixelAt(9, 9), red);
    EXPECT_EQ(PixelAt(10, 10), black);
}

TEST_F(CanvasTest, GrowsWithTheScreen) {
    auto* scaler = canvas->object().Add<CanvasScaler>();
    scaler->referenceSize({400, 400});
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
    EXPECT_EQ(PixelAt(25, 25), blue);
    EXPECT_EQ(PixelAt(25, 75), green);
    EXPECT_EQ(PixelAt(75, 75), red);
}

TEST_F(CanvasTest, GroupsFadeAndMasksClipAllBelowThem) {
    Image* list = Lay("List", {{20, 20}, {80, 80}}, canvas->object(), {0, 0, 0, 0});
    Image* row = Lay("Row", {{-10, 0}, {100, 30}}, list->object(), redPaint);
    EXPECT_EQ(PixelAt(15, 30), red);
    list->object().Add<RectMask>();
    EXPECT_EQ(PixelAt(15, 30), black);
    EXPECT_EQ(PixelAt(20, 30), red);
    EXPECT_EQ(PixelAt(79, 30), red);
    EXPECT_EQ(PixelAt(80, 30), black);

    list->object().Add<CanvasGroup>()->alpha(0.8f);
    row->object().Add<CanvasGroup>()->alpha(0.5f);
    EXPECT_EQ(PixelAt(50, 30).r, 102);
    canvas->object().Add<CanvasGroup>()->enabled(false);
    EXPECT_EQ(PixelAt(50, 30).r, 102);
}

TEST_F(CanvasTest, FingersFeelWhatCanBeTouched) {
    Image* veil = Lay("Veil", {{0, 0}, {200, 100}}, canvas->object(), {0, 0, 0, 0});
    const auto felt = [] {
        RunFrame();
        return HitTest({50, 50}).onUi;
    };
    EXPECT_TRUE(felt()) << "though it can't be seen";

    auto* group = canvas->object().Add<CanvasGroup>();
    auto* mask = canvas->object().Add<RectMask>();
    struct {
        const char* what;
        std::function<void(bool)> set;
    } switches[] = {
        {"the element", [&](bool on) { veil->touchable = on; }},
        {"its canvas", [&](bool on) { canvas->touchable = on; }},
        {"its group", [&](bool on) { group->blocksTouches = on; }},
        {"its size", [&](bool on) { veil->object().localScale(on ? Vec2(1) : Vec2(0)); }},
        {"its switch", [&](bool on) { veil->enabled(on); }},
        {"its parent", [&](bool on) { veil->object().parent(on ? &canvas->object() : nullptr); }},
    };
    for (const auto& each : switches) {
        each.set(false);
        EXPECT_FALSE(felt()) << each.what;
        each.set(true);
        EXPECT_TRUE(felt()) << each.what;
    }
    group->interactable = false;
    EXPECT_TRUE(felt()) << "it still shields what lies behind";
    mask->enabled(false);
}
