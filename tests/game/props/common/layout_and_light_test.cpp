// Flames that tremble, and the tool that draws smooth ways.
#include "game/props/common/calculate_path.h"
#include "game/props/common/light_flicker_custom.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;

using LayoutAndLight = PlayRoom;

TEST_F(LayoutAndLight, FlamesTremble) {
    SceneObject* flame = SceneObject::Create("Flame");
    auto& light = *flame->Add<game::LightObject>();
    light.color.a = 0.5f;
    auto& flicker = *flame->Add<game::LightFlickerCustom>();
    flicker.flickerRangeMin = flicker.flickerRangeMax = 0.1f;
    flicker.flickersPerSecond = 0.001f;
    Frames(3);
    EXPECT_FLOAT_EQ(light.color.a, 0.5f) << "not yet";
    flicker.flickersPerSecond = 1e9f;
    Frames(2);
    EXPECT_FLOAT_EQ(light.color.a, 0.6f);
    flicker.intensity(0.5f);
    Frames(2);
    EXPECT_FLOAT_EQ(light.color.a, 0.3f) << "it does not creep";
    flicker.intensity(0);
    Frames(2);
    EXPECT_FLOAT_EQ(light.color.a, 0);
}

TEST_F(LayoutAndLight, AFewPointsMakeASmoothWay) {
    SandboxObject& button = Put("Button", {5, 0}, {.isFurniture = true});
    SceneObject* root = SceneObject::Create("Way");
    const auto add = [&](Vec2 place) { SceneObject::Create("Point", root)->localPosition(place); };
    add({1, 2});
    auto& way = *button.object().Add<game::Common::CalculatePath>();
    way.pathRoot = root;
    way.sandSlot = button.mainSlot();
    RunFrame();
    const auto points = [&] {
        std::vector<Vec2> flat;
        for (const Vec3& each : way.Pathpoints()) flat.emplace_back(each);
        return flat;
    };
    EXPECT_EQ(points(), (std::vector<Vec2>{{1, 2}}));
    add({2, 2});
    add({3, 2});
    Tap({5, 0.5f});
    EXPECT_EQ(points(), (std::vector<Vec2>{{1, 2}, {2, 2}, {3, 2}}));
    // The longer, the more samples; they lean to the points between.
    add({3, 10});
    add({0, 0});
    Tap({5, 0.5f});
    ASSERT_EQ(points().size(), 11);
    EXPECT_EQ(points().back(), Vec2(0, 0));
    EXPECT_NEAR(points()[5].y, 4, 0.2f);
}
