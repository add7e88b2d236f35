#include "game/sandbox/draggable.h"

#include <gtest/gtest.h>
#include <glm/geometric.hpp>

#include "engine/app/frame.h"
#include "engine/drawing/camera.h"
#include "engine/geometry/collider.h"
#include "engine/input/fingers.h"
#include "engine/pointer/event_system.h"
#include "engine/scene/world.h"

using namespace engine;

TEST(Draggable, FollowsTheFingerThatHoldsIt) {
    world::Reset();
    SceneObject::Create("EventSystem")->Add<EventSystem>();
    const Camera& camera = *SceneObject::Create("Camera")->Add<Camera>();
    camera.object().tag = "MainCamera";
    const auto make = [](Vec2 position) {
        SceneObject* object = SceneObject::Create("Toy");
        object->localPosition(position);
        object->Add<BoxCollider>();
        object->Add<game::Sandbox::Draggable>();
        return object;
    };
    const auto isAt = [](const SceneObject* object, Vec2 place) {
        return glm::distance(Vec2(object->worldPosition()), place) < 1e-4f;
    };
    SceneObject *duck = make({0, 0}), *ball = make({3, 0});
    const FingerSource thumb{FingerSource::Script, 0}, pointing{FingerSource::Script, 1};
    const auto moveBoth = [&](Vec2 by) {
        Fingers::Move(thumb, camera.ToScreen(Vec2(0.25f, 0) + by));
        Fingers::Move(pointing, camera.ToScreen(Vec2(3, 0) - by));
        RunFrame();
    };

    Fingers::Press(thumb, camera.ToScreen({0.25f, 0}));
    Fingers::Press(pointing, camera.ToScreen({3, 0}));
    RunFrame();
    EXPECT_LT(duck->worldPosition().z, -1) << "in front while it is held";
    moveBoth({1, 2});
    moveBoth({-1, -2});
    EXPECT_TRUE(isAt(duck, {-1, -2}) && isAt(ball, {4, 2}));

    ball->Get<game::Sandbox::Draggable>()->enabled(false);
    moveBoth({0, 0});
    EXPECT_TRUE(isAt(duck, {0, 0}));
    EXPECT_TRUE(isAt(ball, {4, 2})) << "it was taken out of the hand";

    Fingers::Release(thumb);
    Fingers::Release(pointing);
    RunFrame();
    EXPECT_EQ(duck->worldPosition().z, 0);
    RunFrame();
    world::Reset();
}
