/*
 * Draws text with fonts from a temporary folder and checks where its pixels lie, how lines break
 * and what happens when letters or fonts are missing. Inked gives the bounds of what is not black,
 * and Seen the whole screen, so that two looks can be compared pixel by pixel. Both draw two
 * frames before they read. The last test lays its text on a canvas, while the others use an object
 * in the world.
 */
#include "engine/ui/text.h"
#include "engine/drawing/text_renderer.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"
#include "tests/engine/ui/page.h"

using namespace engine;

namespace {

class TextTest : public Page {
 protected:
    TextTest() {
        folder.Put("Font/Default.font", R"({"files": ["Quicksand-Bold.ttf", "wqy-microhei.ttc"]})");
        folder.Put("Font/Latin.font", R"({"files": ["Missing.ttf", "Quicksand-Bold.ttf"]})");
        folder.Put("Font/None.font", R"({"files": ["Missing.ttf"]})");
        Resources::Open(folder.path);
    }

    static TextRenderer* Write(std::string text, float size = 40) {
        auto* renderer = SceneObject::Create("Text")->Add<TextRenderer>();
        renderer->text = std::move(text);
        renderer->size = size;
        return renderer;
    }

    // The pixels of the screen that are not empty, as they look after a while.
    static Rect Inked() {
        RunFrame();
        RunFrame();
        const Picture seen = Screen::Read();
        // Starts inside out, so the first pixel found sets all four sides; an empty screen returns
        // it that way. The upper sides lie one past the last pixel, which makes the size a count.
        Rect inked{{200, 100}, {0, 0}};
        for (int y = 0; y < 100; y++) {
            for (int x = 0; x < 200; x++) {
                if (seen.At(x, y) == black) continue;
                inked.min = {std::min<float>(inked.min.x, x), std::min<float>(inked.min.y, y)};
                inked.max = {std::max<float>(inked.max.x, x + 1), std::max<float>(inked.max.y, y + 1)};
            }
        }
        return inked;
    }
    static std::vector<Color32> Seen() {
        RunFrame();
        RunFrame();
        return Screen::Read().pixels;
    }

    TemporaryFolder folder;
};

}  // namespace

TEST_F(TextTest, StandsWhereItIsAligned) {
    TextRenderer* text = Write("HHHH");
    text->color = {1, 0, 0, 1};
    const Rect middle = Inked();
    EXPECT_NEAR(middle.center().x, 100, 1);
    EXPECT_NEAR(middle.center().y, 50, 2);
    EXPECT_NEAR(middle.size().y, 28, 1) << "a capital has 0.7 of the size";
    const std::vector<Color32> seen = Seen();
    EXPECT_GT(std::ranges::count(seen, red), 300);

    text->alignment = {0, 0};
    EXPECT_NEAR(Inked().min.x, 102, 2);
    EXPECT_NEAR(Inked().min.y, 60, 1) << "there is room for the g";
    text->alignment = {1, 1};
    EXPECT_NEAR(Inked().max.x, 98, 2);
    EXPECT_LT(Inked().max.y, 50);
}

TEST_F(TextTest, LinesBreakWhereWordsEnd) {
    struct {
        const char* text;
        float width;
        int lines;
    } cases[] = {
        {"", 0, 0},
        {"Good night", 0, 1},
        {"Good\nnight\n", 0, 3},
        {"Good night", 500, 1},
        {"Good night, Milo", 120, 3},
        {"Good night, Milo", 230, 2},
        {"Goodnight", 40, 1},  // no place to break
        {"小朋友晚安", 130, 2},
        {"小朋友，晚安。", 125, 3},  // marks never begin a line
    };
    TextRenderer* text = Write("");
    const float line = 0.5f;
    text->lineSpacing = 2;
    for (const auto& each : cases) {
        text->text = each.text;
        text->wrapWidth = each.width;
        const Vec2 size = text->worldBounds().size();
        // A line is 0.5 high, and with a spacing of 2 each further one adds 1: three lines are 0.5
        // * (2 * 3 - 1) = 2.5. Nothing is added after the last.
        EXPECT_NEAR(size.y, each.lines > 0 ? line * (2 * each.lines - 1) : 0, 0.01f) << each.text;
        // Wrap widths are in pixels, 100 to a unit. The case with 40 is left out, as a word that
        // cannot be broken may stick out.
        if (each.width > 100) EXPECT_LE(size.x, each.width / 100) << each.text;
    }
}

TEST_F(TextTest, IsSharpAtEverySizeAndPlace) {
    TextRenderer* text = Write("Milo", 20);
    text->alignment = {0, 0};
    const std::vector<Color32> small = Seen();
    text->size = 40;
    const std::vector<Color32> large = Seen();
    ASSERT_TRUE(small != large);

    text->size = 20;
    // Twice the scale, and further down half the camera size, must give the very pixels of size
    // 40, which letters drawn small and stretched would not.
    text->object().localScale({2, 2});
    EXPECT_TRUE(Seen() == large);
    text->object().localScale({1, 1});
    camera->size = 0.25f;
    EXPECT_TRUE(Seen() == large);
    camera->size = 0.5f;
    EXPECT_TRUE(Seen() == small);
    // A part of a pixel further on it is not blurred, but where it was.
    text->object().localPosition(Vec2(0.002f, -0.002f));
    // 0.002 units are 0.2 pixels, too little to move the letters to the next one.
    EXPECT_TRUE(Seen() == small);
}

TEST_F(TextTest, TakesMissingLettersFromTheNextFont) {
    const auto look = [](TextRenderer* text, const char* letters) {
        text->text = letters;
        return Seen();
    };
    TextRenderer* text = Write("");
    // If neither letter were found, both would show the same box, as they do with the Latin font
    // below.
    EXPECT_TRUE(look(text, "晚") != look(text, "安"));

    ErrorLines errors;
    text->font = Resources::Load<Font>("Font/Latin");
    ASSERT_TRUE(text->font);
    EXPECT_TRUE(WasLogged("The font Missing.ttf is not installed"));
    EXPECT_TRUE(look(text, "晚") == look(text, "安")) << "both are a box";
    EXPECT_TRUE(look(text, "a") != look(text, "b"));
    // A missing file is no error while the font has another one to use; a font with none of its
    // files is.
    EXPECT_TRUE(errors.lines.empty());

    EXPECT_FALSE(Resources::Load<Font>("Font/None"));
    EXPECT_EQ(errors.lines.size(), 1u);
    text->font = nullptr;
    TemporaryFolder empty;
    Resources::Open(empty.path);
    EXPECT_TRUE(look(text, "Milo") == look(text, "")) << "there is no font at all";
    EXPECT_EQ(errors.lines.size(), 1u);
}

TEST_F(TextTest, SurvivesBrokenLetters) {
    // Not valid UTF-8: 0xff never occurs in it, 0xe6 0x99 lacks its third byte and 0xc3 its
    // second. The narrow width sends them through line breaking as well.
    TextRenderer* text = Write("a\xff\xe6\x99\xc3");
    text->wrapWidth = 10;
    EXPECT_GT(Inked().size().x, 10);
}

TEST_F(TextTest, FillsARectangleOnACanvas) {
    Text* text = Lay<Text>("Label", {{100, 25}, {200, 75}}, canvas->object(), {0, 1, 0, 1});
    text->text = "Hi Hi";
    text->size = 40;
    const Rect one = Inked();
    EXPECT_NEAR(one.center().x, 150, 1.5f);
    EXPECT_NEAR(one.center().y, 50, 2);

    text->rect().width(60);
    // At 60 the two words no longer fit side by side, and the second line goes past the rectangle,
    // which is 50 high.
    const Rect two = Inked();
    EXPECT_GT(two.size().y, 70) << "it goes on below";
    text->wraps = false;
    EXPECT_LT(Inked().size().y, 40);
    EXPECT_GT(std::ranges::count(Seen(), green), 100);
}
