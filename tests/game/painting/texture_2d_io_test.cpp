#include "game/painting/texture_2d_io.h"

#include <gtest/gtest.h>

#include "engine/drawing/camera.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/storage/data_folder.h"
#include "game/painting/orvik_util.h"
#include "tests/engine/drawing/small_screen.h"
#include "tests/engine/temporary_folder.h"

using namespace game;

TEST(Texture2DIO, ReadsOnlyPicturesWorthSeeing) {
    const TemporaryFolder folder;
    DataFolder::Open(folder.path);
    const std::string small = folder.Put("Small.png", Picture(16, 32, {255, 0, 0, 255}).EncodePng()),
                      dress = folder.Put("Skirt_icon.png", Picture(17, 31, {255, 0, 0, 255}).EncodePng()),
                      broken = folder.Put("Broken.png", "no picture");
    EXPECT_FALSE(Texture2DIO::LoadTexture2DByIO(small));
    EXPECT_FALSE(Texture2DIO::LoadTexture2DByIO(broken));
    EXPECT_FALSE(Texture2DIO::LoadTexture2DByIO((folder.path / "None.png").string()));
    const Ref<Texture> found = Texture2DIO::LoadTexture2DByIO(dress);
    ASSERT_TRUE(found);
    EXPECT_EQ(found->width(), 17);
    EXPECT_EQ(found->path, "Skirt_icon.png");
}

TEST(Texture2DIO, SavesPicturesInNewFolders) {
    const TemporaryFolder folder;
    DataFolder::Open(folder.path);
    Scenes::CreateEmpty("Page");
    Picture photo(30, 20, {255, 0, 0, 255});
    photo.At(3, 4) = {0, 255, 0, 128};
    const std::string url = (folder.path / "Photos/1.png").string();
    Texture2DIO::SaveTexture(*SceneObject::Create("Camera")->Add<Camera>(), Texture::Create(photo), url);
    // Also when the page goes at once.
    world::Reset();
    const Ref<Texture> found = Texture2DIO::LoadTexture2DByIO(url);
    ASSERT_TRUE(found);
    EXPECT_EQ(found->Read().pixels, photo.pixels);
}

using ReadBack = SmallScreen;

TEST_F(ReadBack, IsNoPictureWhenItFails) {
    const auto paint = [](int width) {
        const Ref<RenderTexture> board = RenderTexture::Create(width, 1);
        board->Clear({1, 0, 0, 1});
        return Texture2DIO::RenderTextureToTexture2D(board, Texture2DIO::RGBA32);
    };
    EXPECT_TRUE(paint(100));
    constexpr int moreThanAnyGpuTakes = 1'000'000;
    EXPECT_FALSE(paint(moreThanAnyGpuTakes));
}

TEST(Texture2DIO, ColoursClearPixelsFourStepsAround) {
    Picture line(7, 1);
    line.At(0, 0) = {200, 100, 50, 255};
    const Picture fixed = Texture2DIO::FixTransparency(*Texture::Create(line))->Read();
    EXPECT_EQ(fixed.At(0, 0), Color32(200, 100, 50, 255));
    EXPECT_EQ(fixed.At(4, 0), Color32(200, 100, 50, 0));
    EXPECT_EQ(fixed.At(5, 0), Color32());
}

TEST(OrvikUtil, SpellsAndShuffles) {
    EXPECT_EQ(OrvikUtil::DealString(R"(one\ntwo \"three\")"), "one\ntwo \"three\"");
    std::vector<int> two{1, 2};
    EXPECT_EQ(OrvikUtil::SortRandom(two), (std::vector{2, 1}));
    EXPECT_NEAR(OrvikUtil::AngleSigned({1, 0, 0}, {0, -1, 0}, {0, 0, 1}), -90, 1e-3f);
    EXPECT_EQ(OrvikUtil::AngleSigned(270), -90);
}
