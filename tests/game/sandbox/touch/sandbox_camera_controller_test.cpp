#include "game/sandbox/touch/sandbox_camera_controller.h"

#include "game/foundation/notification_center.h"
#include "tests/game/sandbox/play_room.h"

using namespace game;
using namespace game::Sandbox;
using Framework::NotificationCenter;

namespace {

struct SandboxCameraControllerTest : PlayRoom {
    static float viewX() { return SandboxCamera::instance()->view().center().x; }
    SandboxCameraController& controller = *SandboxCameraController::instance();
};

}  // namespace

TEST_F(SandboxCameraControllerTest, FollowsThePushAndSlidesOn) {
    EXPECT_NEAR(viewX(), 0, 0.01) << "where the scene's camera stands";
    const SandboxObject& cup = Put("Cup", {-1, 2});
    Press({2, 2.5f});
    Fingers::Move(Source(0), Fingers::all()[0].position - Vec2(400, 0));
    RunFrame();
    EXPECT_TRUE(controller.isDragging());
    EXPECT_NEAR(viewX(), 4, 0.01);
    EXPECT_EQ(cup.dragIndex, 0) << "it was only passed";
    Release();
    EXPECT_FALSE(controller.isDragging());
    const float released = viewX();
    Wait(1);
    EXPECT_GT(viewX(), released + 1);
    const float still = viewX();
    Wait(0.5);
    EXPECT_EQ(viewX(), still);
}

TEST_F(SandboxCameraControllerTest, SlidesAsFarAsTheSpeedGoes) {
    // 40 units a second, held long enough to count in full: 0.4 s, and 8 units.
    controller.normalizedPosition({0, 0});
    Press({-12, 2});
    for (int i = 0; i < 45; i++) {
        const Finger& finger = Fingers::all()[0];
        // There and back, so that the finger stays on the screen: what counts is the speed at the end.
        Fingers::Move(Source(0), finger.position + Vec2(i % 2 ? -1 : 1, 0));
        RunFrame();
    }
    for (int i = 0; i < 12; i++) {
        Fingers::Move(Source(0), Fingers::all()[0].position - Vec2(100 / 1.5f, 0));
        RunFrame();
    }
    const float from = viewX();
    Release();
    Wait(1);
    EXPECT_GT(viewX(), from + 4);
    EXPECT_LT(viewX(), from + 8.1f);
}

TEST_F(SandboxCameraControllerTest, StaysInTheWorld) {
    controller.normalizedPosition({2, 0});
    EXPECT_GT(viewX(), 20) << "who sets it may mean it, for a frame";
    RunFrame();
    EXPECT_NEAR(viewX(), width / 2 - 9.6f, 0.01);
    EXPECT_EQ(controller.normalizedPosition(), Vec2(1, 1)) << "there is no room to go up";
}

TEST_F(SandboxCameraControllerTest, MovesOnWhenAThingIsCarriedToTheEdge) {
    SandboxObject& cup = Put("Cup", {0, 2});
    Press({0, 2.5f});
    Move({9.3f, 5}, 30);
    Wait(0.2);
    const float from = viewX();
    Wait(0.5);
    EXPECT_GT(viewX(), from + 1);
    const Vec2 finger = Camera::Main()->ToWorld(Fingers::all()[0].position);
    EXPECT_NEAR(cup.object().worldPosition().x, finger.x, 0.15) << "it stays under the finger";
    Release();
    const float released = viewX();
    Wait(0.5);
    EXPECT_EQ(viewX(), released);

    // The thing may go while it is carried.
    Wait(0.5);
    Press(cup.localPosition() + Vec2(0, 0.5f));
    Move(cup.localPosition() + Vec2(0.5f, 0.5f));
    Destroy(&cup.object());
    Frames(3);
    const float gone = viewX();
    Wait(0.5);
    EXPECT_EQ(viewX(), gone);
}

TEST_F(SandboxCameraControllerTest, TellsOfATapWhereThereIsNothing) {
    int taps = 0;
    NotificationCenter::AddObserver(NotificationName::OnClickBlank, &controller, [&](auto...) { taps++; });
    Tap({2, 5});
    EXPECT_EQ(taps, 1);
    Press({2, 5});
    Move({4, 5});
    Release();
    EXPECT_EQ(taps, 1);
}

TEST_F(SandboxCameraControllerTest, APullUpOrDownIsATap) {
    int taps = 0;
    SandboxObject& table = Put("Table", {0, 2}, {.isFurniture = true});
    table.mainSlot()->onClick().Add([&taps] { taps++; });
    const Vec2 drawer{0, 2.5f};
    struct Way {
        Vec2 to;
        int taps;
    };
    for (const auto& [way, expected] : {Way{{0, -1}, 1}, {{0.2f, 0.8f}, 2}, {{2, 0}, 2}, {{0, 3}, 2}}) {
        controller.normalizedPosition({0.5f, 1});
        Wait(0.5);
        Press(drawer);
        Move(drawer + way);
        Release();
        EXPECT_EQ(taps, expected) << way.x << " " << way.y;
    }
}

TEST_F(SandboxCameraControllerTest, RisesForTheCart) {
    const float before = SandboxCamera::instance()->view().center().y;
    const auto open = [](bool isOpen) {
        NotificationCenter::Post(NotificationName::OnNpcListOpenChanged, isOpen);
        Wait(0.6);
        return SandboxCamera::instance()->view().center().y;
    };
    EXPECT_NEAR(open(true), before - 3, 0.01);
    EXPECT_NEAR(open(true), before - 3, 0.01);
    EXPECT_NEAR(open(false), before, 0.01);
}
