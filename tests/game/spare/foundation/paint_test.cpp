/*
 * Draws strokes on a small canvas, reads the screen back and compares it pixel by pixel. The
 * fixture sets up a Paint, DrawAt feeds it points, and Columns turns a row of the picture into a
 * list such as "1 5 9 ". Points that follow each other are joined into one stroke, so the tests
 * call Lift, which presses and releases a finger, before they begin another.
 */
#include "game/spare/foundation/paint.h"

#include <cstdlib>
#include <filesystem>

#include "engine/input/fingers.h"
#include "tests/engine/drawing/small_screen.h"

using namespace engine;
using game::Paint;

namespace {

// A canvas of 20 by 10 pixels in the middle of the screen, and a brush of a single pixel.
class PaintTest : public SmallScreen {
 protected:
    PaintTest() {
        Resources::Open(std::filesystem::path(std::getenv("KITE_SOURCE_DIR")) / "content");
        camera->object().tag = "MainCamera";
        SceneObject* easel = SceneObject::Create("Easel");
        // The object sleeps while the fields are filled, so that Paint wakes with its canvas size
        // and brush in place.
        easel->active(false);
        paint = easel->Add<Paint>();
        paint->canvasWidth = 20;
        paint->canvasHeight = 10;
        paint->brushTexture = Texture::Create(Picture(1, 1, white));
        easel->active(true);
    }

    // At the middle of a pixel of the canvas.
    void DrawAt(int x, int y) { paint->Draw({(x + 0.5f - 10) / 100, (y + 0.5f - 5) / 100}); }
    static void Lift() {
        Fingers::Press({}, {0, 0});
        RunFrame();
        Fingers::Release({});
        RunFrame();
    }
    // The columns of a row that have a colour, as they are seen.
    std::string Columns(Color32 color, int row) const {
        // The strokes need a frame to reach the screen. The canvas lies around pixel (100, 50), so
        // its corner is at 100 - 10 and 50 - 5.
        RunFrame();
        const Picture seen = Screen::Read();
        std::string columns;
        for (int x = 0; x < 20; x++)
            if (seen.At(90 + x, 45 + row) == color) columns += std::to_string(x) + " ";
        return columns;
    }

    Paint* paint;
};

}  // namespace

TEST_F(PaintTest, StrokesArePrintedAtEvenDistances) {
    DrawAt(2, 1);
    DrawAt(12, 1);
    EXPECT_EQ(Columns(black, 1), "2 3 4 5 6 7 8 9 10 11 12 ");
    Lift();
    paint->drawSpacing = 4;
    // What is left of a distance is carried on to the next point: 1 is printed, 4 is too near, on
    // the way to 7 the stroke passes 5, and on the way to 10 it passes 9.
    for (int x : {1, 4, 7, 10}) DrawAt(x, 3);
    EXPECT_EQ(Columns(black, 3), "1 5 9 ");
    Lift();
    // Without a spacing the stroke still moves on, pixel by pixel.
    paint->drawSpacing = 0;
    DrawAt(1, 5);
    DrawAt(3, 5);
    EXPECT_EQ(Columns(black, 5), "1 2 3 ");
}

TEST_F(PaintTest, EachModeWorksOnWhatWasPaintedBefore) {
    const auto stroke = [this](Paint::Mode mode, int from, int to) {
        Lift();
        paint->mode = mode;
        DrawAt(from, 1);
        DrawAt(to, 1);
    };
    paint->brushColor = {1, 0, 0, 1};
    stroke(Paint::Mode::Color, 0, 9);
    stroke(Paint::Mode::Erase, 3, 5);
    EXPECT_EQ(Columns(red, 1), "0 1 2 6 7 8 9 ");
    EXPECT_EQ(paint->GetCanvasRenderTexture()->Read().At(4, 1).a, 0);

    paint->brushColor = {0, 0, 0, 1};
    paint->scratchTexture = Texture::Create(Picture(20, 10, green));
    stroke(Paint::Mode::Scratch, 8, 12);
    EXPECT_EQ(Columns(green, 1), "8 9 10 11 12 ");
    // The patterns take turns from print to print, so 12 and 14 are blue, 13 and 15 yellow.
    paint->patternTextures = {Texture::Create(Picture(1, 1, blue)), Texture::Create(Picture(1, 1, yellow))};
    stroke(Paint::Mode::Pattern, 12, 15);
    EXPECT_EQ(Columns(blue, 1), "12 14 ");
    EXPECT_EQ(Columns(yellow, 1), "13 15 ");
    EXPECT_EQ(Columns(red, 1), "0 1 2 6 7 ");

    // The canvas takes the size of the texture. Its 10 by 4 pixels stay in the middle, at columns
    // 5 to 14 and rows 3 to 6 as Columns counts them.
    paint->ClearWithTexture(*Texture::Create(Picture(10, 4, blue)), {});
    EXPECT_EQ(paint->canvasWidth, 10);
    EXPECT_EQ(Columns(blue, 5), "5 6 7 8 9 10 11 12 13 14 ");
}
