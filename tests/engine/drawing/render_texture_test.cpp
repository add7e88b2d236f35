/*
 * Paints into textures off the screen and reads them back, to check that strokes keep their order
 * and count with the material values they were given at the time. A read has to show what was
 * painted before it, even after many large strokes. The last two tests cover release, which ends a
 * texture for other references too, and a camera that draws into a target instead of the screen.
 */
#include "engine/drawing/render_texture.h"

#include "engine/drawing/material.h"
#include "engine/drawing/sprite_mask.h"
#include "tests/engine/drawing/small_screen.h"

using namespace engine;

namespace {

using RenderTextures = SmallScreen;

Ref<Texture> Plain(Color32 color, int width = 1, int height = 1) {
    return Texture::Create(Picture(width, height, color));
}

}  // namespace

TEST_F(RenderTextures, StartClearAndArePaintedInto) {
    const Ref<RenderTexture> board = RenderTexture::Create(20, 10);
    EXPECT_EQ(board->Read().pixels, Picture(20, 10).pixels);

    Picture expected(20, 10, blue);
    board->Clear({0, 0, 1, 1});
    // A thousand dots, and each kind of thing that could keep them from their order.
    for (int i = 0; i < 1000; i++) board->Draw({{i % 20, 2}, {i % 20 + 1, 3}}, *Plain(i < 980 ? red : green));
    for (int x = 0; x < 20; x++) expected.At(x, 2) = green;
    EXPECT_EQ(board->Read().pixels, expected.pixels);

    const Ref<RenderTexture> copy = RenderTexture::Create(20, 10);
    copy->Clear({1, 1, 1, 1});
    copy->Copy(*board);
    board->Clear();
    copy->Draw({{0, 0}, {20, 1}}, *board);
    EXPECT_EQ(copy->Read().pixels, expected.pixels) << "what is clear changes nothing";
    copy->Copy(*board);
    EXPECT_EQ(copy->Read().pixels, Picture(20, 10).pixels) << "but it is copied as it is";
    copy->Clear({1, 0, 0, 1});
    copy->Draw({{0, 0}, {20, 5}}, *copy, {0, 0, 0, 1});
    EXPECT_EQ(copy->Read().pixels, Picture(20, 10, red).pixels) << "nothing can be painted with itself";
    EXPECT_EQ(Picture::Decode(board->Read({{1, 2}, {4, 4}}).EncodePng()).width, 3);
}

TEST_F(RenderTextures, MaterialsCountAsTheyWereWhenItWasDrawn) {
    const Ref<RenderTexture> board = RenderTexture::Create(3, 1);
    const Ref<Material> brush = Material::Create();
    const Ref<Texture> dot = Plain(red);
    for (int x = 0; x < 3; x++) {
        // The brush changes between strokes, before anything is read. The first and third strokes
        // have the same values, so their pixels must match.
        brush->Set("_BlendDst", x == 1 ? 1 : 10);
        brush->Set("_MainTex", Plain(green));
        board->Draw({{x, 0}, {x + 1, 1}}, *dot, {1, 1, 1, 0.5f}, brush.get());
    }
    board->Draw({{0, 0}, {3, 1}}, *Plain(blue), {1, 1, 1, 0}, brush.get());
    const Picture read = board->Read();
    EXPECT_EQ(read.At(0, 0), read.At(2, 0));
}

TEST_F(RenderTextures, AreReadOnlyWhenAllIsPainted) {
    // It is also seen, and another one is painted after it.
    const Ref<RenderTexture> board = RenderTexture::Create(500, 500), other = RenderTexture::Create(9, 9);
    Put(Picture(1, 1), {0, 0, 0})->sprite = Sprite::Create(board);
    const Ref<Texture> paint[] = {Plain(red), Plain(green)};
    for (int turn = 0; turn < 10; turn++) {
        RunFrame();
        for (int i = 0; i < 100; i++) board->Draw({{0, 0}, {500, 500}}, *paint[turn % 2]);
        other->Draw({{0, 0}, {9, 9}}, *paint[0]);
        // Turns alternate between red and green, so a read that came too early would show the
        // colour of the turn before.
        ASSERT_EQ(board->Read({{499, 499}, {500, 500}}).At(0, 0), turn % 2 ? green : red) << turn;
    }
}

TEST_F(RenderTextures, AreGoneForAllOnceReleased) {
    const Ref<RenderTexture> board = RenderTexture::Create(20, 10);
    const Ref<Texture> remembered = board;
    board->Clear({1, 0, 0, 1});
    SpriteRenderer* sprite = Put(Picture(1, 1), {0, 0, 0});
    sprite->sprite = Sprite::Create(board);
    EXPECT_EQ(PixelAt(100, 50), red);
    board->Release();
    // This second reference was not reset: release alone makes it count as empty.
    EXPECT_FALSE(remembered);
    EXPECT_EQ(PixelAt(100, 50), black);
}

TEST_F(RenderTextures, TakeWhatACameraSees) {
    Put(Picture(200, 100, red), {0, 0, 0})->mask = MaskMode::Inside;
    Put(Picture(10, 10, green), {0, 0, 0})->object().layer(3);
    SceneObject* maskObject = SceneObject::Create("Mask");
    maskObject->Add<SpriteMask>()->sprite = Sprite::Create(Plain(white, 100, 50));

    camera->enabled(false);
    camera->layers = ~(1u << 3);
    camera->target = RenderTexture::Create(50, 50);
    // The view takes the square shape of the target, not the screen's two to one.
    EXPECT_EQ(camera->view(), (Rect{{-0.5f, -0.5f}, {0.5f, 0.5f}}));
    camera->Draw();
    const Picture shot = camera->target->Read();
    EXPECT_EQ(shot.At(25, 25), red) << "not what its layers leave out";
    // The mask is 0.5 units high, so at 50 pixels a unit it ends at 25 + 12.5 = 37.5: row 36 is
    // inside, row 38 outside.
    EXPECT_EQ(shot.At(25, 36), red);
    EXPECT_EQ(shot.At(25, 38), clear);
    EXPECT_EQ(PixelAt(100, 50), black) << "the screen has its own picture";
}
