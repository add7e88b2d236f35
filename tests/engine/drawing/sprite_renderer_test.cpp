/*
 * Follows one sprite renderer through tiling, partial filling and a change of sprite, and reads
 * pixels to see where its size puts the edges.
 */
#include "tests/engine/drawing/small_screen.h"

using namespace engine;

using SpriteRendererTest = SmallScreen;

TEST_F(SpriteRendererTest, KeepsItsSizeWhateverTheSprite) {
    Picture picture(10, 10, red);
    picture.At(0, 5) = green;
    SpriteRenderer* renderer = Put(picture, {0, 0, 0});
    EXPECT_EQ(renderer->size(), Vec2(0.1f));
    renderer->mode = SpriteMode::Tiled;
    renderer->size({0.4f, 0.1f});
    // From the origin, 0.4 units reach over columns 100 to 139: four tiles of ten pixels, each
    // with green at its left edge.
    renderer->sprite->pivot = {0, 0.5f};
    EXPECT_EQ(renderer->worldBounds(), (Rect{{0, -0.05f}, {0.4f, 0.05f}}));
    RunFrame();
    const Picture seen = Screen::Read();
    std::string row;
    for (int x = 95; x < 145; x += 5)
        row += seen.At(x, 50) == green ? 'g' : seen.At(x, 50) == red ? 'r' : '.';
    EXPECT_EQ(row, ".grgrgrgr.");

    renderer->mode = SpriteMode::Filled;
    renderer->fillAmount = 0.5f;
    EXPECT_EQ(PixelAt(119, 52), red);
    EXPECT_EQ(PixelAt(120, 52), black);
    // Its pivot is in the middle: columns 80 to 119, of which the left half is filled.
    renderer->sprite = Sprite::Create(Texture::Create(Picture(1, 1, blue)));
    EXPECT_EQ(PixelAt(81, 52), blue);
    EXPECT_EQ(PixelAt(101, 52), black);
}
