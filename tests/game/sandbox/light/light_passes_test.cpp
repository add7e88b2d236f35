#include <gtest/gtest.h>

#include "game/sandbox/light/light_object.h"
#include "game/sandbox/light/mark_light_area_pass.h"
#include "game/sandbox/light/timer_helper.h"
#include "tests/engine/error_lines.h"
#include "tests/game/sandbox/light/lit_screen.h"

using namespace engine;
using game::LightObject;
using game::RenderObjectPass;

namespace {

class LightPasses : public LitScreen {
 protected:
    LightPasses() { light().globalLightColor({0.4f, 0.2f, 0, 1}); }

    // In the middle of the left half of the screen, a quarter of a unit wide.
    static LightObject& PutLamp() {
        SceneObject* object = SceneObject::Create("Lamp");
        object->localPosition({-0.5f, 0});
        auto* lamp = object->Add<LightObject>();
        lamp->sprite = Sprite::Create(Texture::Create(Picture(25, 25, white)));
        lamp->color = {0, 1, 0, 0.5f};
        return *lamp;
    }
    static constexpr Color32 dark{102, 51, 0, 255};
};

}  // namespace

TEST_F(LightPasses, TheWorldIsDarkAndTheInterfaceIsNot) {
    Put(Picture(10, 10, white), {0.5f, 0, 0})->sortingLayer("UI");
    EXPECT_EQ(PixelAt(50, 50), dark);
    EXPECT_EQ(PixelAt(150, 50), white);
    light().globalLightColor({1, 1, 1, 1});
    PutLamp();
    EXPECT_EQ(PixelAt(50, 50), white) << "lamps change nothing by day";
}

TEST_F(LightPasses, LampsAddTheirColourWhereTheyStand) {
    light().parameters.lightDensity = 0.5f;
    LightObject& lamp = PutLamp();
    const Color32 lit = PixelAt(50, 50);
    EXPECT_EQ(lit.r, dark.r);
    EXPECT_NEAR(lit.g, dark.g + 0.5 * 0.5 * (255 - dark.g), 2);
    EXPECT_EQ(PixelAt(150, 50), dark);

    light().parameters.layerMask = 1u << 5;
    EXPECT_EQ(PixelAt(50, 50), dark);
    lamp.object().layer(5);
    EXPECT_EQ(PixelAt(50, 50), lit);
    light().SetupRendering(true);
    Destroy(&lamp.object());
    EXPECT_EQ(PixelAt(50, 50), lit) << "it stands still";
    light().SetupRendering(false);
    EXPECT_EQ(PixelAt(50, 50), dark);
}

TEST_F(LightPasses, SoftEdgesAndGlowReachBeyondTheLight) {
    LightObject& lamp = PutLamp();
    lamp.color = {1, 1, 1, 1};
    light().parameters.lightDensity = 0.2f;
    const Color32 lit = PixelAt(50, 50);
    constexpr int beside = 50 + 16;
    EXPECT_EQ(PixelAt(beside, 50), dark);

    light().parameters.enableBloom = true;
    light().parameters.threshold = 0.5f;
    EXPECT_GT(PixelAt(beside, 50).g, dark.g + 5);
    EXPECT_EQ(PixelAt(150, 50), dark);
    light().parameters.iterations = 1;
    EXPECT_GE(PixelAt(50, 50).g, lit.g);
    light().parameters.enableBloom = false;

    light().parameters.enableBlur = true;
    EXPECT_NEAR(PixelAt(50, 50).g, lit.g, 2);
    EXPECT_EQ(PixelAt(150, 50), dark);
}

TEST_F(LightPasses, TargetsAreAsLargeAsTheirCameraWants) {
    game::PassParameters parameters{.Height = 720};
    RenderObjectPass pass(parameters);
    const auto sizes = [&] {
        pass.Setup(*camera);
        return std::tuple(pass.attachment->size(), pass.lightDepth->size(), pass.bloom.textures[3]->size(),
                          pass.blur->size());
    };
    EXPECT_EQ(sizes(), std::tuple(Vec2(1440, 720), Vec2(1440, 720), Vec2(90, 45), Vec2(360, 180)));
    const Ref<RenderTexture> kept = pass.attachment;
    sizes();
    EXPECT_EQ(pass.attachment, kept);

    camera->target = RenderTexture::Create(512, 256);
    EXPECT_EQ(sizes(), std::tuple(Vec2(512, 256), Vec2(512, 256), Vec2(32, 16), Vec2(128, 64)));
    EXPECT_FALSE(kept) << "its memory is free";
}

TEST_F(LightPasses, APartOfTheLightCanBeHadAsAPicture) {
    PutLamp();
    Ref<RenderTexture> part;
    light().RequestRenderTextureInScreen({{0, 0}, {0.5f, 1}}, [&](Ref<RenderTexture> made) { part = made; });
    RunFrame();
    ASSERT_TRUE(part);
    EXPECT_EQ(part->size(), Vec2(270, 270));
    EXPECT_GT(part->Read().At(135, 135).g, 0);
    EXPECT_EQ(part->Read().At(5, 135).g, 0);
}

TEST_F(LightPasses, FinishedPicturesCanBeLitToo) {
    const Ref<RenderTexture> photo = RenderTexture::Create(64, 64), lamps = RenderTexture::Create(64, 64);
    game::PassParameters parameters{.globalLightColor = {0.4f, 0.2f, 0, 0.5f}, .lightDensity = 1};
    const auto lit = [&](Ref<Material> blit) {
        photo->Clear({1, 0.5f, 1, 1});
        lamps->Clear({0, 0, 0, 1});
        lamps->Draw({{0, 0}, {32, 64}}, *Texture::Create(Picture(1, 1, white)));
        game::MarkLightAreaPass(parameters, blit).Execute(*photo, *lamps);
        const Picture picture = photo->Read();
        return std::pair(picture.At(10, 10), picture.At(50, 10));
    };
    const Color32 plain{255, 128, 255, 255}, dim{102, 26, 0, 255};
    EXPECT_EQ(lit(Material::Create()), std::pair(plain, dim));
    parameters.enableBloom = true;
    EXPECT_GT(lit(Material::Create()).first.g, plain.g);
    const ErrorLines errors;
    EXPECT_EQ(lit(nullptr), std::pair(plain, plain));
    ASSERT_EQ(errors.lines.size(), 1);
    EXPECT_EQ(errors.lines[0],
              "Missing blitMaterial. MarkLightAreaPass render pass will not execute. Check for missing "
              "reference in "
              "the renderer resources.");
}

TEST(TimerHelperTest, CountsRealMilliseconds) {
    Clock::Step(0.25);
    Clock::Scale(0);
    game::TimerHelper timer = game::TimerHelper::Create();
    Clock::BeginFrame();
    EXPECT_NEAR(timer.GetMillisecs(), 250, 1);
    timer.Reset();
    EXPECT_NEAR(timer.GetMillisecs(), 0, 1);
    Clock::Step(0);
    Clock::Reset();
}
