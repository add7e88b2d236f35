#include "game/foundation/runtime_debug.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/log.h"
#include "engine/input/fingers.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"

using namespace game;

static void Tap(Vec2 place) {
    const FingerSource finger{FingerSource::Script, 0};
    Fingers::Press(finger, place);
    RunFrame();
    Fingers::Release(finger);
    RunFrame();
}

TEST(RuntimeDebug, SwitchesWhenItsPlacesAreTappedInOrder) {
    world::Reset();
    using enum RuntimeDebug::CommandPosEnum;
    std::string heard;
    const auto hear = [&](bool on) { heard += on ? "+" : "-"; };
    // Of a screen of 1920 by 1080: each place reaches 384 pixels far.
    const RuntimeDebug::Command places{LeftTop, Right, Bottom};
    const RuntimeDebug* command = RuntimeDebug::CreateRuntimeCommand("TestSwitch", places, hear);
    RuntimeDebug::CreateRuntimeCommand("Idle", {}, hear);

    const Vec2 leftTop(0, 1080), right(1920, 540), bottom(960, 384);
    for (Vec2 place : {leftTop, right, bottom}) Tap(place);
    EXPECT_EQ(heard, "+");
    EXPECT_TRUE(WasLogged("Succeed: TestSwitchenabled True"));

    for (Vec2 place : {leftTop, right, Vec2(960, 385)}) Tap(place);
    EXPECT_TRUE(WasLogged("failed: Bottom    <----2"));
    EXPECT_EQ(command->currentInx, 0);
    for (Vec2 place : {leftTop, right, leftTop, right, bottom}) Tap(place);
    EXPECT_EQ(heard, "+-") << "a wrong tap can be the first of the next try";
    EXPECT_EQ(Scenes::kept().size(), 2u);
    world::Reset();
}
