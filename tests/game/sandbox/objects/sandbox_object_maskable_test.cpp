#include "game/sandbox/objects/sandbox_object_maskable.h"

#include "engine/drawing/mesh_renderer.h"
#include "engine/drawing/sprite_renderer.h"
#include "game/sandbox/objects/interfaces.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;

namespace {

struct SandboxObjectMaskableTest : PlayRoom {
    template <class T>
    static T& Add(SceneObject& parent, const char* name) {
        return *SceneObject::Create(name, &parent)->Add<T>();
    }
    static void Mask(SandboxObject& thing, MaskMode mask) {
        SandboxObjectMaskable::GetMaskable(thing).SetMask(mask, false, true);
    }
};

class Somebody final : public Component, public IPerson {
 public:
    bool isAdult() const override { return true; }
    bool isReady() const override { return true; }
    void Landed() override {}
    void CameFromList() override {}
    void Mask(MaskMode interaction) override { mask = interaction; }

    MaskMode mask = MaskMode::None;
};
COMPONENT(Somebody, "Test.Somebody");

}  // namespace

TEST_F(SandboxObjectMaskableTest, MasksAThingWithAllThatItHolds) {
    SandboxObject &basket = Put("Basket", {0, 0}), &ball = Put("Ball", {0, 1});
    auto &wicker = Add<SpriteRenderer>(basket.object(), "Wicker"),
         &glow = Add<SpriteRenderer>(basket.object(), "Glow"),
         &skin = Add<SpriteRenderer>(ball.object(), "Skin");
    glow.object().tag = "CustomMaterial";
    wicker.object().active(false);
    AddSlot(basket, "Inside", {0, 0}, {1, 1}).AddObject(ball);

    Mask(basket, MaskMode::Inside);
    EXPECT_EQ(wicker.mask, MaskMode::Inside);
    EXPECT_EQ(skin.mask, MaskMode::Inside);
    EXPECT_EQ(glow.mask, MaskMode::None);

    // One that was masked for itself stays so, until all are told.
    Mask(basket, MaskMode::None);
    Mask(ball, MaskMode::Outside);
    SandboxObjectMaskable::GetMaskable(basket).SetMask(MaskMode::None, true, false);
    EXPECT_EQ(skin.mask, MaskMode::Outside);
    Mask(basket, MaskMode::None);
    EXPECT_EQ(skin.mask, MaskMode::None);
}

TEST_F(SandboxObjectMaskableTest, LeavesBodiesToPeopleAndKeepsPaintOnFaces) {
    SandboxObject& mum = Put("Mum", {0, 0});
    const auto& herself = *mum.mainSlot()->object().Add<Somebody>();
    const auto& body = Add<MeshRenderer>(mum.object(), "Body");
    SceneObject& face = *SceneObject::Create("FacePainting", &mum.object());
    SceneObject& offset = *SceneObject::Create("PivotOffset", SceneObject::Create("Whiskers", &face));
    const auto& paint = Add<SpriteRenderer>(offset, "sprite");

    for (const MaskMode mask : {MaskMode::Outside, MaskMode::Inside, MaskMode::None}) {
        Mask(mum, mask);
        EXPECT_EQ(herself.mask, mask);
        EXPECT_EQ(body.mask, MaskMode::None);
        EXPECT_EQ(paint.mask, mask);
        EXPECT_TRUE(paint.isFramed);
    }
}
