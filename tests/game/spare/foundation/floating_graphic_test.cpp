/*
 * Tests that a FloatingGraphic follows a drag and, once the drag ends, moves to the nearest edge
 * of its parent and calls that edge's event. The move waits for a later frame, so the tests run
 * frames before they look.
 */
#include "game/spare/foundation/floating_graphic.h"

#include "tests/engine/ui/page.h"

using namespace engine;
using game::PAVEN::MODULE::FloatingGraphic;

namespace {

using FloatingGraphicTest = Page;

}  // namespace

TEST_F(FloatingGraphicTest, JumpsToTheNearestEdge) {
    const Image* board = Lay("Board", {{0, 0}, {400, 400}}, canvas->object());
    auto* button = Lay("Button", {{0, 0}, {10, 10}}, board->object())->object().Add<FloatingGraphic>();
    auto& rect = UiRect::Of(button->object());
    // With both anchors in the middle of the 400 by 400 board, the edges lie at -200 and 200.
    rect.anchorMin({0.5f, 0.5f});
    rect.anchorMax({0.5f, 0.5f});
    std::string told;
    button->OnAdhereLeft.Add([&](UiRect&) { told = "left"; });
    button->OnAdhereRight.Add([&](UiRect&) { told = "right"; });
    button->OnAdhereUp.Add([&](UiRect&) { told = "up"; });
    button->OnAdhereDown.Add([&](UiRect&) { told = "down"; });
    RunFrame();

    struct Case {
        Vec2 from, to;
        const char* edge;
    };
    // Where two edges are equally near, as at (-100, -100), the side wins over the bottom. The
    // offset shortens only the way up: 200 - 10 = 190.
    for (const auto& [from, to, edge] :
         {Case{{-150, -20}, {-200, -20}, "left"}, Case{{-100, -100}, {-200, -100}, "left"},
          Case{{100, -100}, {200, -100}, "right"}, Case{{20, 120}, {20, 190}, "up"},
          Case{{20, -120}, {20, -200}, "down"}}) {
        button->offset = {0, -10, 0, 0};
        rect.position(from);
        button->OnEndDrag(*PointerEvent::Create(0, {0, 0}));
        EXPECT_EQ(rect.position(), from) << "not before the next frame";
        RunFrame();
        RunFrame();
        EXPECT_EQ(rect.position(), to);
        EXPECT_EQ(told, edge);
    }

    rect.position({-150, -150});
    // The button's centre is at 200 - 150 = 50 on the page, so this press hits it.
    Press({50, 50});
    Move({70, 55});
    EXPECT_EQ(rect.position(), Vec2(-130, -145));
    Release();
}
