#include "engine/screen/screen.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/screen/camera.h"
#include "engine/screen/sprite.h"

using namespace engine;

namespace {

constexpr Color32 black{0, 0, 0, 255}, white{255, 255, 255, 255}, red{255, 0, 0, 255}, green{0, 255, 0, 255},
    blue{0, 0, 255, 255}, yellow{255, 255, 0, 255};

// Two units wide and one high, so that each picture pixel is one on the screen.
class ScreenTest : public testing::Test {
 protected:
    ScreenTest() {
        Screen::Open(ScreenKind::Offscreen, 200, 100, "test");
        Scenes::CreateEmpty("test");
        camera = SceneObject::Create("Camera")->Add<Camera>();
        camera->size = 0.5f;
    }
    ~ScreenTest() override {
        world::Reset();
        Screen::Close();
    }

    static Sprite* Put(Picture picture, Vec3 place) {
        SceneObject* object = SceneObject::Create("Sprite");
        object->localPosition(place);
        Sprite* sprite = object->Add<Sprite>();
        sprite->texture = Texture::Create(std::move(picture));
        return sprite;
    }

    static Color32 PixelAt(int x, int y) {
        RunFrame();
        return Screen::Read().At(x, y);
    }

    Camera* camera;
};

}  // namespace

TEST_F(ScreenTest, DrawsAPictureWhereItStands) {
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

TEST_F(ScreenTest, DrawsByOrderThenDepthThenTree) {
    const auto at = [] { return PixelAt(100, 50); };
    Sprite* first = Put(Picture(10, 10, red), {0, 0, 0});
    Put(Picture(10, 10, green), {0, 0, 0});
    EXPECT_EQ(at(), green);
    first->object().localPosition({0, 0, -1});
    EXPECT_EQ(at(), red);
    Sprite* third = Put(Picture(10, 10, blue), {0, 0, 5});
    third->order = 1;
    EXPECT_EQ(at(), blue);
    third->object().layer(5);
    camera->layers = ~(1u << 5);
    EXPECT_EQ(at(), red);
    camera->layers = 0;
    EXPECT_EQ(at(), black);
}

TEST_F(ScreenTest, LaysCamerasOverEachOther) {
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

TEST_F(ScreenTest, StretchedPicturesHaveNoSeams) {
    camera->background = {1, 1, 1, 1};
    Picture island(20, 20);
    for (int x = 5; x < 15; x++)
        for (int y = 5; y < 15; y++) island.At(x, y) = white;
    island.ColorClearPixels();
    Sprite* sprite = Put(island, {0, 0, 0});
    sprite->object().localScale({2.7f, 2.7f});
    sprite->object().localRotation(30);
    RunFrame();
    EXPECT_EQ(Screen::Read().pixels, Picture(200, 100, white).pixels);
}

TEST_F(ScreenTest, CamerasKnowWhereAPointLies) {
    camera->object().localPosition({10, 20, 0});
    EXPECT_EQ(camera->ToWorld({0, 0}), Vec2(9, 19.5f));
    EXPECT_EQ(camera->ToWorld({200, 50}), Vec2(11, 20));
    EXPECT_EQ(camera->ToScreen({10, 20.5f}), Vec2(100, 100));
}

TEST_F(ScreenTest, TexturesOutliveIt) {
    Picture picture(3, 2, red);
    picture.At(2, 1) = {1, 2, 3, 4};
    const Ref<Texture> texture = Put(picture, {0, 0, 0})->texture;
    RunFrame();
    EXPECT_EQ(texture->Read().pixels, picture.pixels);
    Screen::Close();
    EXPECT_EQ(texture->Read().pixels, picture.pixels);
    Screen::Open(ScreenKind::Offscreen, 200, 100, "again");
    EXPECT_EQ(PixelAt(100, 49), red);
}

TEST(Picture, ComesBackFromItsFile) {
    Picture picture(3, 2, {200, 100, 50, 255});
    picture.At(0, 0) = {1, 2, 3, 0};
    picture.At(2, 1) = {9, 8, 7, 6};
    const std::string png = picture.EncodePng();
    EXPECT_EQ(Picture::Decode(png).pixels, picture.pixels);
    EXPECT_THROW(Picture::Decode(png.substr(0, png.size() / 2)), std::runtime_error);
    EXPECT_THROW(Picture::Decode("no picture"), std::runtime_error);
    EXPECT_THROW(Picture::Decode(""), std::runtime_error);
}
