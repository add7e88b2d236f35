#include "game/spare/panels/shell/pv_drawingboard.h"

#include <cstdlib>

#include "engine/drawing/mesh_renderer.h"
#include "tests/engine/ui/page.h"

using namespace engine;
using game::Shell::PVDrawingboard;

namespace {

constexpr Color redPen{1, 0, 0, 1};

// Covers the left half of the screen: 100 by 100 pixels for as many of the drawing.
class DrawingBoardTest : public Page {
 protected:
    DrawingBoardTest() { Resources::Open(std::getenv("KITE_PACKAGE_DIR")); }

    PVDrawingboard& Hang() {
        SceneObject* object = SceneObject::Create("Board");
        object->localPosition(Vec2(-0.5f, 0));
        object->active(false);
        auto* renderer = object->Add<MeshRenderer>();
        renderer->mesh = Mesh::Create();
        renderer->mesh->vertices = {{-0.5f, -0.5f}, {-0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, -0.5f}};
        renderer->mesh->uvs = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
        renderer->mesh->parts = {{0, 1, 2, 0, 2, 3}};
        auto* board = object->Add<PVDrawingboard>();
        board->TextureWith = board->TextureHeigth = 100;
        board->PaintBrush = Texture::Create(Picture(10, 10, white));
        board->ClearColor = {0, 0, 1, 1};
        return *board;
    }
    static PVDrawingboard& Show(PVDrawingboard& board) {
        board.object().active(true);
        return board;
    }
};

}  // namespace

TEST_F(DrawingBoardTest, PrintsWhereTheFingerIs) {
    PVDrawingboard& board = Show(Hang());
    EXPECT_TRUE(board.DrawPoint({30, 70}, redPen, {1, 1}));
    EXPECT_FALSE(board.DrawPoint({130, 70}, redPen, {1, 1}));
    EXPECT_EQ(PixelAt(30, 70), red);
    EXPECT_EQ(PixelAt(26, 66), red);
    EXPECT_EQ(PixelAt(30, 30), blue);
    board.Clear();
    EXPECT_EQ(PixelAt(30, 70), blue);

    board.DrawLine({20, 50}, {84, 50}, redPen, {0.2f, 0.2f});
    for (int i = 0; i < 8; i++) {
        EXPECT_EQ(PixelAt(20 + 8 * i, 50), red);
        EXPECT_EQ(PixelAt(24 + 8 * i, 50), blue);
    }
    board.object().active(false);
    EXPECT_FALSE(board.DrawPoint({30, 70}, redPen, {1, 1}));
}

TEST_F(DrawingBoardTest, KeepsStrokesInside) {
    struct Case {
        bool isCircle;
        float radius;
        Vec2 range, finger, print;
    };
    for (const auto& [isCircle, radius, range, finger, print] :
         {Case{false, 1, {0.9f, 0.9f}, {99, 50}, {94, 50}}, Case{false, 1, {0.5f, 0.9f}, {50, 1}, {50, 6}},
          Case{true, 0.3f, {0.9f, 0.9f}, {99, 50}, {80, 50}}, Case{true, 1, {0, 0}, {99, 99}, {99, 99}}}) {
        SCOPED_TRACE(finger.x);
        PVDrawingboard& board = Hang();
        board.IsCircleLimit = isCircle;
        board.CircleLimitRadius = radius;
        board.LimitRange = range;
        Show(board).DrawPoint(finger, redPen, {0.2f, 0.2f});
        EXPECT_EQ(PixelAt(static_cast<int>(print.x), static_cast<int>(print.y)), red);
        Destroy(&board.object());
        RunFrame();
    }
}

TEST_F(DrawingBoardTest, GoesOnAtTheOppositeEdge) {
    PVDrawingboard& board = Hang();
    board.IsSeamless = true;
    board.LimitRange = {0.98f, 0.98f};
    Show(board).DrawPoint({99, 50}, redPen, {1, 1});
    EXPECT_EQ(PixelAt(1, 50), red);
    EXPECT_EQ(PixelAt(50, 50), blue);
}

TEST_F(DrawingBoardTest, KnowsHowMuchIsCovered) {
    PVDrawingboard& board = Hang();
    board.IsCircleLimit = true;
    Show(board);
    for (int i = 0; i < 50; i++) {
        EXPECT_FALSE(board.IsFinishDraw(0.5f));
        for (int twice = 0; twice < 2; twice++)
            board.DrawPoint({5 + 10 * (i % 10), 5 + 10 * (i / 10)}, redPen, {1, 1});
    }
    EXPECT_TRUE(board.IsFinishDraw(0.5f));
    board.Clear();
    EXPECT_FALSE(board.IsFinishDraw(0.01f));
}
