/*
 * Tests how DynamicTextureHolder puts a DynamicTexture on the component that draws its object, and
 * how it moves the object when a picture's edges were trimmed. The fixture opens the resource
 * package and an empty scene, and resets the world afterwards. Make builds a picture in memory
 * with a chosen offset, and MakeHolder builds an object to show it. The tests hand the holder a
 * picture, then read the result from the drawing component or from the positions of the object and
 * its child.
 */
#include "game/spare/data/dynamic_texture_holder.h"

#include <cstdlib>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "tests/engine/error_lines.h"

using namespace game::PVLibraryTarnDynamicTexture;

namespace {

class DynamicTextureHolderTest : public testing::Test {
 protected:
    void SetUp() override {
        // KITE_PACKAGE_DIR must name a package that has the Kite picture. If this fails,
        // GoogleTest skips the test body but still runs TearDown.
        ASSERT_TRUE(Resources::Open(std::getenv("KITE_PACKAGE_DIR")));
        Scenes::CreateEmpty("Test");
    }
    void TearDown() override { world::Reset(); }

    // A picture whose one sprite is only the middle of it.
    static Ref<DynamicTexture> Make(Vec2 offset) {
        const Ref<DynamicTexture> picture = new DynamicTexture;
        picture->texture = Texture::Create(Picture(100, 50));
        picture->currentSize({100, 50});
        // The sprite is 80 by 40 out of 100 by 50, with 10 missing at each side and 5 above and
        // below, so both share one centre.
        picture->Add("Red Cup", {{10, 5}, {90, 45}}, picture->texture);
        picture->offset = offset;
        return picture;
    }

    template <class T>
    static DynamicTextureHolder* MakeHolder(const char* name, SceneObject* parent = nullptr) {
        SceneObject* object = SceneObject::Create(name, parent);
        object->Add<T>();
        return object->Add<DynamicTextureHolder>();
    }

    ErrorLines errors;
};

TEST_F(DynamicTextureHolderTest, HoldersShowThemOnWhateverDrawsTheirObject) {
    const auto kite = Resources::Load<DynamicTexture>("Contents/Common/Textures/Props/Kite");
    auto* image = MakeHolder<Image>("Image");
    // Without a picture the name does not stick and reads back empty.
    image->spriteName("Kite");
    EXPECT_EQ(image->spriteName(), "");
    image->isAutoNativeSize = true;
    image->SetContent(kite);
    EXPECT_EQ(image->object().Get<Image>()->sprite, kite->GetSpriteInfo("Kite")->sprite);
    EXPECT_EQ(image->object().Get<Image>()->rect().size(), kite->originSize());
    EXPECT_EQ(image->rect(), kite->GetSpriteInfo("Kite")->rect);
    image->dynamicTextureAsset(kite);
    EXPECT_EQ(image->spriteName(), "Kite");
    // The new picture has only "Red Cup", so the name "Kite" is dropped and the other sprite is
    // not taken in its place.
    image->dynamicTextureAsset(Make({0, 0}));
    EXPECT_EQ(image->spriteName(), "");

    auto* raw = MakeHolder<RawImage>("Raw");
    raw->SetContent(kite);
    EXPECT_EQ(raw->object().Get<RawImage>()->texture, kite->texture);

    auto* sprite = MakeHolder<SpriteRenderer>("Sprite");
    sprite->SetContent(kite, "nothing");
    EXPECT_FALSE(sprite->object().Get<SpriteRenderer>()->sprite);

    auto* mesh = MakeHolder<MeshRenderer>("Mesh");
    auto& materials = mesh->object().Get<MeshRenderer>()->materials;
    materials = {Material::Create()};
    mesh->SetContent(kite);
    // Until materialIndex is set, SetContent leaves the material's texture alone.
    EXPECT_FALSE(materials[0]->GetTexture("_MainTex") == kite->texture);
    mesh->materialIndex = 0;
    mesh->SetContent(kite);
    EXPECT_EQ(materials[0]->GetTexture("_MainTex"), kite->texture);
    EXPECT_THAT(errors.lines, testing::IsEmpty());
}

TEST_F(DynamicTextureHolderTest, HoldersMakeUpForEdgesThatWereCutOff) {
    // With offset 10 and scale 2, Simple moves the holder by 10 * 2 = 20 on a canvas, and by a
    // hundredth of that elsewhere. Complex moves it by 40 and the child back by 10, which leaves
    // the child where Simple does: 40 + 2 * -5 = 20 + 2 * 5 = 30. Manual moves nothing.
    const struct {
        EOffsetMode mode;
        bool onCanvas;
        Vec2 place, child;
    } cases[] = {
        {EOffsetMode::Simple, true, {20, 0}, {5, 5}},
        {EOffsetMode::Simple, false, {0.2f, 0}, {5, 5}},
        {EOffsetMode::Complex, true, {40, 0}, {-5, 5}},
        {EOffsetMode::Manual, true, {0, 0}, {5, 5}},
    };
    for (const auto& [mode, onCanvas, place, childPlace] : cases) {
        SceneObject* object = SceneObject::Create("Holder");
        // Kept inactive while the fields are set, so that activation finds the picture, the mode
        // and applyOffset all in place.
        object->active(false);
        // The two Add calls return different pointer types, and the casts to void let them share
        // one conditional expression.
        onCanvas ? static_cast<void>(object->Add<Image>()) : static_cast<void>(object->Add<SpriteRenderer>());
        if (onCanvas) UiRect::Of(*object);
        object->localScale({2, 2});
        SceneObject* child = SceneObject::Create("Child", object);
        child->localPosition(Vec2(5, 5));
        auto* holder = object->Add<DynamicTextureHolder>();
        holder->dynamicTexture = Make({10, 0});
        holder->offsetMode = mode;
        holder->applyOffset = true;
        object->active(true);
        EXPECT_EQ(Vec2(object->localPosition()), place);
        EXPECT_EQ(Vec2(child->localPosition()), childPlace);
    }

    // The picture may come after its object.
    auto* late = MakeHolder<RawImage>("Late");
    UiRect::Of(late->object());
    late->applyOffset = true;
    late->object().localPosition(Vec2(30, 40));
    late->SetContent(Make({10, 0}));
    EXPECT_EQ(Vec2(late->object().localPosition()), Vec2(50, 35));

    // A sprite out of a file places itself.
    auto* self = MakeHolder<SpriteRenderer>("Self");
    self->applyOffset = true;
    self->SetContent(Resources::Load<DynamicTexture>("Contents/Common/Textures/Props/Kite"));
    EXPECT_TRUE(self->dynamicTexture->IsTrimValid());
    EXPECT_EQ(Vec2(self->object().localPosition()), Vec2(0, 0));
}

}  // namespace
