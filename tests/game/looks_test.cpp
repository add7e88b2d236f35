// People look as the child made them, also when the page was left.
#include <gtest/gtest.h>

#include "game/characters/face/animator_deployer.h"
#include "game/characters/hair/hair_machine_deployer.h"
#include "game/characters/look/cloth_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "tests/game/next_day.h"

using namespace game;
using Characters::DeployersGenerator;

using Looks = NextDay;

TEST_F(Looks, AreKept) {
    size = "960x540";
    const Ended ended = Play(R"(
wait for StartBtn 20
tap StartBtn
wait for Bed 20
wait 2
drag Suit015 Npc002 0.5
wait 1.5
# To the dressing corner, into which the view follows.
press 1 Npc002/AllItems/ItemsOnFace/Offset/Items/Hair
move 1 945 250 0.5
wait 1.6
move 1 HairMachineSeat/Seat 0.6
release 1
wait 1.5
tap HairMachine/Main/Parts/Right
wait 0.5
tap Execute
wait 5
press 1 Hairdye_P003_2
move 1 Npc002/AllItems/ItemsOnFace/Offset/Items/Hair 0.5
wait 2
release 1
wait 1
press 1 Lipstick_P003_3
move 1 Npc002/AllItems/ItemsOnFace/Offset/Items/Lips 0.5
wait 1
release 1
wait 1
# To bed, and up again.
press 1 Npc002/AllItems/ItemsOnFace/Offset/Items/Lips
move 1 10 250 0.5
wait 1.4
move 1 Bed 0.5
wait 0.3
release 1
wait 2
expect object Bed/Npc002
drag Npc002/AllItems/ItemsOnFace/Offset/Items/Lips 350 250 0.5
wait 2
tap Home
wait for Garden 20
)");
    ASSERT_EQ(ended.code, 0) << ended.lastLine;

    Start();
    Visit(PageNumber::P003);
    for (int frame = 0; frame < 60; frame++) RunFrame();
    const SceneObject* person = Scenes::Find("Npc002");
    ASSERT_TRUE(person);
    const DeployersGenerator& look = *DeployersGenerator::Of(person->Need<Sandbox::SandboxObject>());
    EXPECT_EQ(look.clothDeployer()->suitIndex(), 15);
    EXPECT_EQ(look.clothDeployer()->hairIndex(), 63);
    const auto& machine = Scenes::Find("HairMachine")->NeedBelow<DeployersGenerator>();
    EXPECT_EQ(machine.Get<Characters::HairMachineDeployer>()->hairIndex(), 63) << "on its screen";
    EXPECT_EQ(look.clothDeployer()->hairMatIndex(), 2);
    EXPECT_EQ(look.animatorDeployer()->LipstickIndex(), 3);
    EXPECT_FALSE(look.animatorDeployer()->isSleeping());
}
