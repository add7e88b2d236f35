#include "game/data/dynamic_texture.h"

#include <cstdlib>

#include <gtest/gtest.h>

#include "engine/storage/resources.h"

using namespace game::PVLibraryTarnDynamicTexture;

TEST(DynamicTextureTest, OnePathAnswersThePictureItsTextureAndItsSprite) {
    ASSERT_TRUE(Resources::Open(std::getenv("KITE_PACKAGE_DIR")));
    const std::string path = "Contents/Common/Textures/Props/Kite.dyn";
    const auto picture = Resources::Load<DynamicTexture>(path);
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->texture, Resources::Load<Texture>(path));
    const auto info = picture->GetSpriteInfo("Kite");
    ASSERT_TRUE(info && info->sprite);
    const auto sprite = Resources::Load<Sprite>(path);
    EXPECT_EQ(info->sprite->place(), sprite->place());
    EXPECT_EQ(info->sprite->name, sprite->name);
    // Built anew, it still stands there.
    const Ref<Sprite> before = info->sprite;
    EXPECT_NE(info->CreateSprite(picture->texture, true), before);
    EXPECT_EQ(info->sprite->place(), sprite->place());
}

TEST(DynamicTextureTest, SpritesAreBuiltOnceAndStayOnTheTexture) {
    // Its one sprite is only the middle of it.
    const Ref<DynamicTexture> picture = new DynamicTexture;
    picture->texture = Texture::Create(Picture(100, 50));
    picture->currentSize({100, 50});
    picture->Add("Red Cup", {{10, 5}, {90, 45}}, picture->texture);
    picture->offset = {3, 4};
    EXPECT_EQ(picture->GetCenterOffset(false), Vec2(3, 4));
    EXPECT_EQ(picture->GetCenterOffset(true), Vec2(13, -1));
    picture->Add("Big red cupboard", {{60, 20}, {160, 20}}, picture->texture);
    picture->Add("Blue cup", {{60, 20}, {160, 40}}, picture->texture);
    EXPECT_EQ(picture->GetListOfSprites("CUP  red").size(), 2);

    const auto whole = picture->RectAt(1), cut = picture->RectAt(2);
    EXPECT_EQ(whole->CreateSprite(picture->texture)->rect, (Rect{{60, 20}, {100, 50}}));
    EXPECT_EQ(cut->CreateSprite(picture->texture)->rect, (Rect{{60, 20}, {100, 40}}));
    EXPECT_EQ(cut->sprite, cut->CreateSprite(picture->texture));

    picture->Remove("nothing");
    picture->Remove(picture->spriteInfos);
    EXPECT_EQ(picture->SpriteCount(), 0);
}
