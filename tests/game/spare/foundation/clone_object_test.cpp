/*
 * Sends a clone of a template out to a place and back again, counting the callbacks at both ends.
 * Time is stepped by hand, so the number of frames decides how far a flight has come.
 */
#include "game/spare/foundation/clone_object.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/blueprint.h"
#include "engine/scene/world.h"

using namespace game;

TEST(CloneObject, FliesOutAndComesBack) {
    world::Reset();
    // Each frame now lasts 0.1, so the four frames below make 0.4.
    Clock::Step(0.1);
    SceneObject* home = SceneObject::Create("Home");
    home->worldPosition(Vec3(1, 2, 0));
    auto* cloner = home->Add<CloneObject>();
    const Value bird = ReadJson(R"({"children": [{"name": "Wing", "active": false}, {"name": "Egg"}]})");
    cloner->target = new Template(Blueprint::OfTemplate(bird, "Bird.prefab"));
    cloner->displayList = {"Wing"};
    cloner->hideList = {"Egg"};
    cloner->offset = {0, 1, 0};
    cloner->scale = {2, 2};

    int calls = 0;
    const auto count = [&] { calls++; };
    const auto wait = [](int frames) {
        while (frames--) RunFrame();
    };
    const Ref<SceneObject> copy = cloner->Clone(nullptr, {5, 5, 0}, count);
    EXPECT_TRUE(copy->FindChild("Wing")->active());
    EXPECT_FALSE(copy->FindChild("Egg")->active());
    wait(4);
    EXPECT_EQ(calls, 1);
    // The clone ends at the given place plus the offset: 5 + 1 = 6.
    EXPECT_NEAR(copy->worldPosition().y, 6, 1e-4);
    EXPECT_EQ(copy->localScale(), Vec2(2, 2));

    cloner->DestroyClone(true, count);
    wait(1);
    // The clone lives on during its way back; the Ref turns false once it is destroyed.
    EXPECT_TRUE(copy);
    wait(3);
    EXPECT_EQ(calls, 2);
    EXPECT_FALSE(copy);
    // The clock and the world are shared, so later tests need them put back.
    Clock::Step(0);
    world::Reset();
}
