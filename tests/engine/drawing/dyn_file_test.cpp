#include "engine/drawing/dyn_file.h"

#include <stdexcept>

#include <gtest/gtest.h>

#include "engine/drawing/sprite.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;

TEST(DynFile, SpritesStandWhereTheUncutPictureWould) {
    // Of a picture of 200 by 100 pixels, a piece at the top left is kept.
    const std::string png = Picture(20, 10).EncodePng();
    DynFile file{.width = 20, .height = 10, .originWidth = 200, .originHeight = 100, .offset = {-90, 45}};
    file.spriteInfos = {{.name = "Bed", .rect = {0, 0, 20, 10}, .originWidth = 200, .originHeight = 100}};
    file.png = png;
    const std::string bytes = file.Write();
    TemporaryFolder folder;
    folder.Put("Bed.dyn", bytes);
    ASSERT_TRUE(Resources::Open(folder.path));
    const Ref<Sprite> sprite = Resources::Load<Sprite>("Bed");
    ASSERT_TRUE(sprite);
    EXPECT_EQ(sprite->place(), (Rect{{-1, 0.4f}, {-0.8f, 0.5f}}));
    EXPECT_EQ(sprite->texture, Resources::Load<Texture>("Bed"));

    // One that is cut off somewhere is told, not drawn.
    for (const size_t length : {size_t{0}, size_t{3}, size_t{7}, size_t{20}}) {
        EXPECT_THROW(DynFile::Read(bytes.substr(0, length)), std::runtime_error) << length;
    }
}
