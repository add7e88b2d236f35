#include <SDL2/SDL.h>

#include "tests/engine/drawing/small_screen.h"

using namespace engine;

namespace {

using CameraTest = SmallScreen;

}  // namespace

TEST_F(CameraTest, DrawsAPictureWhereItStands) {
    Picture corners(4, 2, blue);
    corners.At(0, 0) = red;
    corners.At(3, 0) = green;
    corners.At(0, 1) = yellow;
    Put(corners, {0.5f, 0.2f, 0});
    RunFrame();
    const Picture seen = Screen::Read();
    EXPECT_EQ(seen.At(148, 69), red);
    EXPECT_EQ(seen.At(151, 69), green);
    EXPECT_EQ(seen.At(148, 70), yellow);
    EXPECT_EQ(seen.At(151, 70), blue);
    // One more pixel all around, and everywhere else, is empty.
    EXPECT_EQ(std::count(seen.pixels.begin(), seen.pixels.end(), black), 200 * 100 - 8);
}

TEST_F(CameraTest, DrawsByOrderThenDepthThenTree) {
    const auto at = [] { return PixelAt(100, 50); };
    SpriteRenderer* first = Put(Picture(10, 10, red), {0, 0, 0});
    Put(Picture(10, 10, green), {0, 0, 0});
    EXPECT_EQ(at(), green);
    first->object().localPosition({0, 0, -1});
    EXPECT_EQ(at(), red);
    SpriteRenderer* third = Put(Picture(10, 10, blue), {0, 0, 5});
    third->order(1);
    EXPECT_EQ(at(), blue);
    third->object().layer(5);
    camera->layers = ~(1u << 5);
    EXPECT_EQ(at(), red);
    first->object().localPosition({0, 0, -151});
    EXPECT_EQ(at(), green) << "behind the camera";
    camera->layers = 0;
    EXPECT_EQ(at(), black);
}

TEST_F(CameraTest, LaysCamerasOverEachOther) {
    Put(Picture(200, 50, red), {0, 0, 0});
    Camera* over = SceneObject::Create("Over")->Add<Camera>();
    over->layers = 0;
    over->depth = 1;
    EXPECT_EQ(PixelAt(100, 50), red) << "a clear background hides nothing";
    over->background = {0, 0, 1, 1};
    EXPECT_EQ(PixelAt(100, 50), blue);
    over->depth = -1;
    EXPECT_EQ(PixelAt(100, 50), red);
    EXPECT_EQ(PixelAt(100, 90), blue);
}

TEST_F(CameraTest, StretchedPicturesHaveNoSeams) {
    camera->background = {1, 1, 1, 1};
    Picture island(20, 20);
    for (int x = 5; x < 15; x++)
        for (int y = 5; y < 15; y++) island.At(x, y) = white;
    island.ColorClearPixels();
    SpriteRenderer* sprite = Put(island, {0, 0, 0});
    sprite->object().localScale({2.7f, 2.7f});
    sprite->object().localRotation(30);
    RunFrame();
    EXPECT_EQ(Screen::Read().pixels, Picture(200, 100, white).pixels);
}

TEST_F(CameraTest, FollowsTheWindow) {
    Put(Picture(10, 10, red), {1.2f, 0, 0});
    EXPECT_EQ(PixelAt(199, 50), black);
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 300, 100);
    RunFrame();
    const Picture seen = Screen::Read();
    EXPECT_EQ(seen.width, 300);
    EXPECT_EQ(seen.At(150 + 120, 50), red);
}

TEST_F(CameraTest, CamerasKnowWhereAPointLies) {
    camera->object().localPosition({10, 20, 0});
    EXPECT_EQ(camera->ToWorld({0, 0}), Vec2(9, 19.5f));
    EXPECT_EQ(camera->ToWorld({200, 50}), Vec2(11, 20));
    EXPECT_EQ(camera->ToScreen({10, 20.5f}), Vec2(100, 100));
}

TEST_F(CameraTest, TexturesOutliveIt) {
    Picture picture(3, 2, red);
    picture.At(2, 1) = {1, 2, 3, 4};
    const Ref<Texture> texture = Put(picture, {0, 0, 0})->sprite->texture;
    RunFrame();
    EXPECT_EQ(texture->Read().pixels, picture.pixels);
    Screen::Close();
    EXPECT_EQ(texture->Read().pixels, picture.pixels);
    Screen::Open(ScreenKind::Offscreen, 200, 100, "again");
    EXPECT_EQ(PixelAt(100, 49), red);
}
