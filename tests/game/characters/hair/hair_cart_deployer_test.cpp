// The hair cart stays where it was pushed.
#include <gtest/gtest.h>

#include "tests/game/next_day.h"

using namespace game;

using HairCart = NextDay;

TEST_F(HairCart, FollowsTheFirstFingerUntilThePageGoes) {
    size = "960x540";
    const Ended ended = Play(R"(
wait for StartBtn 20
tap StartBtn
wait for Bed 20
wait 2
drag 925 150 125 150 0.4
wait 1
press 1 Curtain
move 1 630 150 0.4
# Beside the curtain.
press 2 695 150
wait 0.1
release 2
move 1 530 150 0.3
wait 0.2
release 1
wait 0.2
expect no object HairCart/Main/Open
press 1 Curtain
move 1 580 150 0.3
tap Home
wait for Garden 20
)");
    ASSERT_EQ(ended.code, 0) << ended.lastLine;

    Start();
    Visit(PageNumber::P003);
    const SceneObject* cart = Scenes::Find("HairCart");
    ASSERT_TRUE(cart);
    EXPECT_NEAR(cart->localPosition().x, 16.4f, 0.3f);
}
