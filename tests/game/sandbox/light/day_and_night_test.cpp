// Day and night with the templates that pages are made of.
#include <cstdlib>

#include "engine/drawing/mesh_renderer.h"
#include "engine/drawing/particle_system.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/scene/template.h"
#include "engine/storage/preferences.h"
#include "game/foundation/notification_center.h"
#include "game/sandbox/light/cloud.h"
#include "game/sandbox/light/global_light.h"
#include "game/sandbox/light/global_light_part_lamp.h"
#include "game/sandbox/light/global_particle.h"
#include "game/sandbox/light/light_2d_render_feature.h"
#include "game/sandbox/light/rainbow.h"
#include "game/sandbox/light/sun_and_moon.h"
#include "tests/game/sandbox/play_room.h"

using namespace game;
using namespace game::Sandbox;
using Framework::NotificationCenter;

namespace {

struct DayAndNight : PlayRoom {
    DayAndNight() {
        Preferences::Remove("SunAndMoon_IsNight");
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        RenderPipelineAsset::Install(Resources::Load<RenderPipelineAsset>("RenderPipelineAsset"));
    }
    ~DayAndNight() override { Preferences::Remove("SunAndMoon_IsNight"); }

    SceneObject& Make(const std::string& name, Vec2 place) const {
        const auto found = Resources::Load<Template>("Contents/Common/Prefabs/" + name);
        SceneObject* made = found->Make(&world->object());
        made->localPosition(place);
        return *made;
    }
    // The middle of the sky is 5.4 above the lower edge.
    SunAndMoon& Begin() const {
        Make("Outdoors/GlobalLight", {0, 0});
        SceneObject& sun = Make("Outdoors/SunAndMoon", {0, 5.4f});
        RunFrame();
        return *sun.Get<SunAndMoon>();
    }
    static Color light() { return Light2DRenderFeature::Instance()->globalLightColor(); }
    static Color dark() { return GlobalLight::instance()->_darkColor; }
    // "Sun" or "Moon".
    static std::string Shown(const SunAndMoon& sun) {
        return sun.object().FindPath("Main/Sprite/Sun")->active() ? "Sun" : "Moon";
    }
    static float stars(const SunAndMoon& sun) {
        return sun.nightParticleRoot->GetBelow<ParticleSystem>()->startColor.a;
    }
    // How long a change takes, with the rest after it.
    static constexpr double change = 3.6;
};

}  // namespace

TEST_F(DayAndNight, ATapBringsTheNightOnce) {
    const SunAndMoon& sun = Begin();
    EXPECT_EQ(light(), Color());
    Tap({0, 8.8f});
    EXPECT_TRUE(SunAndMoon::isNight()) << "at once";
    EXPECT_EQ(Shown(sun), "Sun");
    Wait(3.2);
    Tap({0, 8.8f});
    Wait(0.4);
    EXPECT_EQ(Shown(sun), "Moon");
    EXPECT_EQ(stars(sun), 1);
    EXPECT_EQ(light(), dark());
    EXPECT_FALSE(sun.isPlayingAlternateAnimation());

    Tap({0, 8.8f});
    Wait(change);
    EXPECT_FALSE(SunAndMoon::isNight());
    EXPECT_EQ(Shown(sun), "Sun");
    EXPECT_EQ(stars(sun), 0);
    EXPECT_EQ(light(), Color());
}

TEST_F(DayAndNight, ComesByTurnsEveryMinute) {
    SunAndMoon& sun = Begin();
    Wait(59);
    EXPECT_FALSE(SunAndMoon::isNight());
    Wait(2);
    EXPECT_TRUE(SunAndMoon::isNight());
    sun._dayLength = 0;
    Wait(100);
    EXPECT_TRUE(SunAndMoon::isNight());
}

TEST_F(DayAndNight, APageBeginsAsTheLastOneEnded) {
    Preferences::Set("SunAndMoon_IsNight", 1);
    const SunAndMoon& sun = Begin();
    EXPECT_EQ(Shown(sun), "Moon");
    EXPECT_EQ(stars(sun), 1);
    EXPECT_EQ(GlobalLight::instance()->lightIntensity(), 0.5f);
    EXPECT_EQ(light(), dark());
}

TEST_F(DayAndNight, TheSunCrossesTheSkyWithTheView) {
    const SunAndMoon& sun = Begin();
    const SceneObject& body = *sun.object().FindChild("Main");
    for (const auto& [view, place] : {std::pair{0.f, -6.f}, {0.5f, 0.f}, {1.f, 6.f}}) {
        SandboxCameraController::instance()->normalizedPosition({view, 0});
        EXPECT_NEAR(body.worldPosition().x, place, 1e-4f);
        EXPECT_NEAR(body.worldPosition().y, 3.4f, 1e-4f);
    }
}

TEST_F(DayAndNight, LampsShineByNight) {
    SunAndMoon& sun = Begin();
    GlobalLight::instance()->_lampIntensityRatio = 0.5f;
    SceneObject& lamp = Make("LampLight", {0, 0});
    const LightObject& shine = *lamp.Get<LightObject>();
    RunFrame();
    EXPECT_EQ(GlobalLight::instance()->lightIntensity(), 1);
    EXPECT_NEAR(shine.color.a, 0.1f, 1e-6f);
    sun.Alternate();
    Wait(change);
    EXPECT_EQ(GlobalLight::instance()->lightIntensity(), 0.75f);
    EXPECT_EQ(shine.color.a, 1);
    lamp.active(false);
    EXPECT_EQ(GlobalLight::instance()->lightIntensity(), 0.5f);
    EXPECT_EQ(light(), dark());
    lamp.active(true);
    Destroy(&lamp);
    RunFrame();
    sun.Alternate();
    Wait(change);
    EXPECT_EQ(GlobalLight::instance()->lightIntensity(), 1);
}

TEST_F(DayAndNight, SkyAndCloudsChangeTheirColours) {
    SunAndMoon& sun = Begin();
    const SceneObject& sky = Make("Outdoors/Sky", {0, 5.4f});
    const SceneObject& cloud = Make("Outdoors/CloudBig", {3, 8});
    RunFrame();
    EXPECT_NEAR(sky.FindBelow("Sprite")->localScale().x, width, 1e-4f);
    const auto colours = [&] {
        return std::pair(sky.GetBelow<MeshRenderer>()->materials[0]->GetColor("_C1"),
                         cloud.Get<SpriteRenderer>()->color);
    };
    const auto of = [](const char* time) {
        return Resources::Load<Material>(std::string("Materials/Skybox/Skybox_") + time)->GetColor("_C1");
    };
    EXPECT_EQ(colours(), std::pair(of("Day"), Color()));
    sun.Alternate();
    Wait(change);
    EXPECT_EQ(colours(), std::pair(of("Night"), cloud.Get<Cloud>()->_darkColor));
    EXPECT_EQ(cloud.localPosition().x, 3);
}

TEST_F(DayAndNight, CloudsDriftWhereItIsAlwaysDay) {
    const SceneObject& cloud = Make("Outdoors/CloudBig", {15, 8});
    Wait(1);
    EXPECT_NEAR(cloud.localPosition().x, 15.2f, 0.01f);
    Wait(2);
    EXPECT_NEAR(cloud.localPosition().x, -15.4f, 0.01f);
}

TEST_F(DayAndNight, RainbowsComeWithTheirWeatherByDay) {
    SunAndMoon& sun = Begin();
    SceneObject& rainbow = Make("Outdoors/Rainbow", {0, 2});
    const SceneObject& main = *rainbow.FindChild("Main");
    const auto progress = [&] { return rainbow.GetBelow<MeshRenderer>()->material().GetFloat("_Progress"); };
    sun.Alternate();
    Wait(change);
    NotificationCenter::Post(NotificationName::OnWeatherChanged, 4);
    Wait(3.1);
    EXPECT_EQ(progress(), -1);

    sun.Alternate();
    Wait(1);
    EXPECT_GT(progress(), -1);
    EXPECT_EQ(main.localScale(), Vec2(1, 1));
    Wait(2.1);
    EXPECT_EQ(progress(), 1);
    Wait(6);
    EXPECT_LT(progress(), 1);
    EXPECT_EQ(main.localScale(), Vec2(-1, 1)) << "it withdraws to the other side";
    Wait(16);
    EXPECT_LT(progress(), 1) << "and again";

    NotificationCenter::Post(NotificationName::OnWeatherChanged, 0);
    Wait(3.1);
    EXPECT_EQ(progress(), -1);
    Wait(16);
    EXPECT_EQ(progress(), -1);
}

TEST_F(DayAndNight, OneWeatherTakesThePlaceOfAnother) {
    SceneObject& weather = Make("Outdoors/GlobalParticle", {0, 0});
    RunFrame();
    GlobalParticle& particle = *GlobalParticle::instance();
    particle.PlayParticle("Particles/Prefabs/Common/NightStars.prefab");
    particle.PlayParticle("Particles/Prefabs/Common/Steam.prefab");
    RunFrame();
    EXPECT_EQ(particle.playingParticlePath(), "Particles/Prefabs/Common/Steam.prefab");
    EXPECT_EQ(weather.FindChild("Main")->childCount(), 1);
    EXPECT_EQ(weather.FindChild("Main")->child(0)->name(), "Steam");
    particle.StopParticle();
    RunFrame();
    EXPECT_EQ(particle.playingParticlePath(), "");
    EXPECT_EQ(weather.FindChild("Main")->childCount(), 0);
}
