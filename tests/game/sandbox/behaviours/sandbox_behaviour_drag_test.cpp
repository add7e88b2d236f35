#include "game/sandbox/behaviours/sandbox_behaviour_drag.h"

#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;
using SandboxBehaviourDragTest = PlayRoom;

namespace {

// Writes down what it hears of the things on its object.
struct Diary final : Component, ICustomActionContact {
    std::string told;

    void EnterCustomActionContact(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override { told += '+'; }
    void StartCustomActionContact(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override { told += '!'; }
    void EndCustomActionContact(SandboxSlot&, SandboxObject&, SandboxBehaviour& behaviour) override {
        told += behaviour.lastStatus() == BehaviourStatus::Entered ? '-' : '.';
    }
};
COMPONENT(Diary, "Test.Diary");

}  // namespace

TEST_F(SandboxBehaviourDragTest, LooksInTheHandAsItsTemplateSays) {
    SandboxObject& cup = Put("Cup", {0, 2});
    cup.configs.drag.dragOffset = {0, -0.5f};
    cup.configs.drag.dragAngle = 30;
    cup.configs.drag.dragScale = {1.5f, 1.5f};
    Press({0.2f, 2.5f});
    Move({3, 5});
    Wait(0.3);
    EXPECT_NEAR(cup.localPosition().x, 3, 0.01) << "the finger holds its middle, wherever it took it";
    EXPECT_NEAR(cup.localPosition().y, 4.5f, 0.01);
    EXPECT_NEAR(cup.localEulerAngles(), 30, 0.01);
    EXPECT_NEAR(cup.localScale().x, 1.5f, 0.01);
    Release();
    Wait(0.3);
    EXPECT_NEAR(cup.localEulerAngles(), 0, 0.01);
    EXPECT_NEAR(cup.localScale().x, 1, 0.01);
}

TEST_F(SandboxBehaviourDragTest, FallsToTheGroundAndHopsOnce) {
    SandboxObject& cup = Put("Cup", {0, 2});
    Press({0, 2.5f});
    Move({3, 8});
    Wait(0.3);
    Release();
    ASSERT_TRUE(cup.destination);
    EXPECT_NEAR(cup.destination->y, 0.5f, 0.001);
    Wait(0.3);
    EXPECT_GT(cup.localPosition().y, 1) << "7.5 units take half a second";
    Wait(0.3);
    EXPECT_GT(cup.localPosition().y, 0.51f) << "it hops";
    Wait(0.3);
    EXPECT_NEAR(cup.localPosition().y, 0.5f, 0.001);
    EXPECT_EQ(cup.order(), -500);
    EXPECT_FALSE(cup.destination);
}

TEST_F(SandboxBehaviourDragTest, IsCaughtInTheAir) {
    SandboxObject& cup = Put("Cup", {0, 2});
    Press({0, 2.5f});
    Move({0, 9});
    Wait(0.3);
    Release();
    Wait(0.2);
    Press(cup.localPosition() + Vec2(0, 0.4f));
    Move({2, 6});
    EXPECT_FALSE(cup.destination);
    Wait(1);
    EXPECT_NEAR(cup.localPosition().y, 6, 0.01) << "it neither falls on nor is dropped again";
    EXPECT_EQ(cup.dragIndex, 2);
}

TEST_F(SandboxBehaviourDragTest, StaysInTheWorld) {
    SandboxCameraController::instance()->normalizedPosition({1, 1});
    RunFrame();
    const SandboxObject& cup = Put("Cup", {15, 2});
    Press({15, 2.5f});
    Move({19, -3});
    Wait(0.3);
    EXPECT_NEAR(cup.localPosition().y, 0, 0.01);
}

TEST_F(SandboxBehaviourDragTest, TurnsWhereItIsSwiftlyCarried) {
    SandboxObject& car = Put("Car", {0, 2});
    car.configs.drag.isDragWithFlip = true;
    Press({0, 2.5f});
    Move({0.5f, 4}, 1);
    Move({5, 4}, 6);
    EXPECT_TRUE(car.isFlipMainSlot());
    Move({0, 4}, 30);
    EXPECT_TRUE(car.isFlipMainSlot()) << "slow movements don't turn it";
    Move({-5, 4}, 6);
    EXPECT_FALSE(car.isFlipMainSlot());
    car.configs.drag.isFaceRight = true;
    Move({-8, 4}, 3);
    EXPECT_TRUE(car.isFlipMainSlot());
}

TEST_F(SandboxBehaviourDragTest, WakesWhatItPassesAndGoesToTheNearest) {
    SandboxObject& near = Put("Near", {3, 2}, {.isFurniture = true});
    SandboxObject& far = Put("Far", {3, 3}, {.isFurniture = true});
    SandboxObject& passed = Put("Passed", {0, 6}, {.isFurniture = true});
    for (SandboxObject* each : {&far, &near, &passed}) {
        AddContact(*each, {0, 0}, {2, 4});
        each->object().Add<Diary>();
    }
    Put("Cup", {-3, 6});
    Press({-3, 6.5f});
    Move({0, 6}, 12);
    Move({3, 3}, 20);
    Wait(0.1);
    Release();
    EXPECT_EQ(passed.object().Get<Diary>()->told, "+-");
    EXPECT_EQ(far.object().Get<Diary>()->told, "+-");
    EXPECT_EQ(near.object().Get<Diary>()->told, "+!");
}
