/*
 * Draws pictures one pixel high and reads the lowest row of the screen back as letters, so that
 * each way of filling can be compared as a string. Draw turns letters into a sprite, and Seen runs
 * a frame and turns pixels into letters again.
 */
#include "engine/ui/image.h"

#include "engine/ui/raw_image.h"
#include "tests/engine/ui/page.h"

using namespace engine;

namespace {

// Pictures are one pixel high, and written as their colours: "r", "g", "b", and "." where there is nothing.
class ImageTest : public Page {
 protected:
    static Ref<Sprite> Draw(const std::string& colors) {
        Picture picture(static_cast<int>(colors.size()), 1);
        // Letters other than r and g become blue.
        for (size_t i = 0; i < colors.size(); i++)
            picture.pixels[i] = colors[i] == 'r' ? red : colors[i] == 'g' ? green : blue;
        return Sprite::Create(Texture::Create(picture));
    }

    // What lies on the lowest row of the screen.
    static std::string Seen(int width) {
        RunFrame();
        const Picture screen = Screen::Read();
        std::string colors;
        for (int x = 0; x < width; x++) {
            const Color32 color = screen.At(x, 0);
            // A colour that matches none exactly becomes a question mark, so blended pixels make a
            // test fail.
            colors += color == red     ? 'r'
                      : color == green ? 'g'
                      : color == blue  ? 'b'
                      : color == black ? '.'
                                       : '?';
        }
        return colors;
    }

    // It covers pixels 1 to 8; the dots at 0 and 9 show that nothing spills over.
    Image* image = Lay("Image", {{1, 0}, {9, 1}}, canvas->object());
};

}  // namespace

TEST_F(ImageTest, FillsItsRectangleInSeveralWays) {
    // Plain ignores the fill amount. Sliced keeps "rg" and "gb" at the ends and stretches the
    // single g between them over four pixels. Tiled cuts its last copy short.
    struct {
        SpriteMode mode;
        std::string picture;
        float fillAmount;
        FillFrom fillFrom;
        std::string seen;
    } cases[] = {
        {SpriteMode::Plain, "rrggggbb", 0.5f, FillFrom::Left, ".rrggggbb."},
        {SpriteMode::Sliced, "rgggb", 1, FillFrom::Left, ".rggggggb."},
        {SpriteMode::Tiled, "rgb", 1, FillFrom::Left, ".rgbrgbrg."},
        {SpriteMode::Filled, "rrggggbb", 0.5f, FillFrom::Left, ".rrgg....."},
        {SpriteMode::Filled, "rrggggbb", 0.25f, FillFrom::Right, ".......bb."},
        {SpriteMode::Filled, "rrggggbb", 1, FillFrom::Top, ".rrggggbb."},
        {SpriteMode::Filled, "rrggggbb", 0, FillFrom::Top, ".........."},
    };
    for (const auto& each : cases) {
        image->sprite = Draw(each.picture);
        image->sprite->border = {2, 0, 2, 0};
        image->mode = each.mode;
        image->fillAmount = each.fillAmount;
        image->fillFrom = each.fillFrom;
        EXPECT_EQ(Seen(10), each.seen) << each.picture << " as " << static_cast<int>(each.mode);
    }
}

TEST_F(ImageTest, DrawsWhereTheUncutPictureWould) {
    image->sprite = Draw("rg");
    image->sprite->fullSize = {4, 1};
    // The offset counts from the middle: two pixels centred in four start at 1, and one more makes
    // 2, so each tile is "..rg".
    image->sprite->trimOffset = {1, 0};
    image->mode = SpriteMode::Tiled;
    EXPECT_EQ(Seen(10), "...rg..rg.");
    image->SizeToSprite();
    EXPECT_EQ(image->rect().size(), Vec2(4, 1));
}

TEST_F(ImageTest, WithoutAPictureItIsItsColor) {
    image->color = {0, 0, 1, 1};
    EXPECT_EQ(Seen(10), ".bbbbbbbb.");
    RawImage* photo = Lay<RawImage>("Photo", {{0, 0}, {2, 1}}, image->object(), {1, 0, 0, 1});
    EXPECT_EQ(Seen(10), ".rrbbbbbb.");
    photo->color = {1, 1, 1, 1};
    photo->texture = Draw("gggg")->texture;
    // Its middle stays at pixel 2 while it grows from two pixels to four, so it now reaches out to
    // the left of its parent.
    photo->SizeToTexture();
    EXPECT_EQ(Seen(10), "ggggbbbbb.") << "it grows around its pivot";
}
