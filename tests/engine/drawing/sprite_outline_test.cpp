/*
 * Checks the outlines traced from a picture's alpha, on a block with a hole and on a ball. No
 * screen is opened here: the textures are made and looked at without one.
 */
#include "engine/drawing/sprite_outline.h"

#include <gmock/gmock.h>

#include "engine/drawing/sprite.h"

using namespace engine;
using testing::ElementsAre;

namespace {

constexpr Color32 solid{9, 9, 9, 60}, faint{9, 9, 9, 59};

TEST(SpriteOutline, GoesAroundWhatIsSolidAndAroundHoles) {
    Picture picture(50, 40, faint);
    for (int x = 10; x < 30; x++)
        for (int y = 10; y < 40; y++) picture.At(x, y) = solid;
    for (int x = 15; x < 20; x++)
        for (int y = 20; y < 30; y++) picture.At(x, y) = faint;
    picture.At(40, 5) = solid;  // a speck
    const Ref<Sprite> sprite = Sprite::Create(Texture::Create(picture), {{5, 0}, {50, 40}}, {0, 0});
    sprite->pixelsPerUnit = 10;

    const auto& paths = OutlineOf(*sprite);
    // Columns count from the sprite's left edge at 5 and are divided by 10: (10 - 5) / 10 is 0.5.
    // The outer path runs anticlockwise, the hole clockwise, and the speck gets none.
    EXPECT_THAT(paths, ElementsAre(ElementsAre(Vec2(0.5f, 1), Vec2(2.5f, 1), Vec2(2.5f, 4), Vec2(0.5f, 4)),
                                   ElementsAre(Vec2(1, 3), Vec2(1.5f, 3), Vec2(1.5f, 2), Vec2(1, 2))));
    EXPECT_EQ(&OutlineOf(*sprite), &paths) << "looked at once";
}

TEST(SpriteOutline, FollowsRoundShapesWithFewPoints) {
    Picture picture(200, 200);
    for (int x = 0; x < 200; x++)
        for (int y = 0; y < 200; y++)
            if (std::hypot(x - 99.5f, y - 99.5f) < 100) picture.At(x, y) = solid;
    const Ref<Sprite> ball = Sprite::Create(Texture::Create(picture));

    ASSERT_EQ(OutlineOf(*ball).size(), 1);
    const std::vector<Vec2>& path = OutlineOf(*ball)[0];
    EXPECT_LT(path.size(), 40);
    // 100 pixels are one unit, so 0.02 allows two pixels of deviation from the circle.
    for (const Vec2 point : path) EXPECT_NEAR(std::hypot(point.x, point.y), 1, 0.02f);
}

}  // namespace
