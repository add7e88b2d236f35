// Stars for who does something for the first time, in the bedroom and in the cart; and the bedroom's curtains
// and tissues, in the same visit.
#include <gtest/gtest.h>

#include "tests/game/next_day.h"

using namespace game;

using StarsAndCurtains = NextDay;

TEST_F(StarsAndCurtains, InAWholeGame) {
    size = "2200x540";
    const Ended ended = Play(R"(
wait for StartBtn 20
tap StartBtn
wait for Bed 20
wait 2
press 1 Curtains/LeftCurtain
move 1 Curtains/RightCurtain 0.4
release 1
drag TissueBox/Container/Tissue SoccerBall 0.5
wait 1
press 1 MakeupRemover
move 1 SandboxWorld/Tissue 0.5
wait 0.5
expect object SandboxWorld/Tissue/Main/Wet
move 1 Cat 0.3
release 1
drag Npc002/AllItems/ItemsOnFace/Offset/Items/Lips 1000 200 0.5
wait 1.5
press 1 Lipstick_P003_3
move 1 Npc002/AllItems/ItemsOnFace/Offset/Items/Lips 0.5
wait 1
release 1
wait 0.5
tap SandboxWorld/Star/sprite
tap SandboxWorld/Star/sprite
wait 1
press 1 Lipstick_P003_5
move 1 Npc002/AllItems/ItemsOnFace/Offset/Items/Lips 0.5
wait 1
release 1
wait 0.5
expect no object SandboxWorld/Star
press 1 Hairdye_P003_2
move 1 Npc002/AllItems/ItemsOnFace/Offset/Items/Hair 0.5
wait 1.5
release 1
wait 0.5
tap SandboxWorld/Star/sprite
wait 1
expect no object SandboxWorld/Star
tap NpcListButton
wait 3
drag FacePainting8 Npc003/AllItems/ItemsOnFace/Offset/Items/PosFacePainting/FacePainting 0.5
wait 1
expect object SandboxWorld/Star
wait 1
die
)");
    ASSERT_EQ(ended.code, 137) << ended.lastLine;

    Start();
    Visit(PageNumber::P003);
    const SceneObject *left = Scenes::Find("Curtains/LeftCurtain"),
                      *right = Scenes::Find("Curtains/RightCurtain");
    ASSERT_TRUE(left && right);
    EXPECT_NEAR(left->localPosition().x, -0.88f, 0.001f);
    EXPECT_NEAR(right->localPosition().x, 2, 0.001f);
    // What the face wears since yesterday brings no star.
    for (int frame = 0; frame < 60; frame++) RunFrame();
    EXPECT_FALSE(Scenes::Find("SandboxWorld/Star"));
}
