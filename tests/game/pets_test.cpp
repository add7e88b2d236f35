// A child takes an egg out of the cart, and has a friend the next day.
#include <gtest/gtest.h>

#include "game/props/pets/pet_state.h"
#include "tests/game/next_day.h"

namespace game::Sandbox {
namespace {

class PetFriend : public NextDay {
 protected:
    // The whole room is in view.
    PetFriend() { size = "1920x432"; }
};

TEST_F(PetFriend, StillSleepsWithItsHatOnAfterTheGameWasKilled) {
    const auto played = Play(R"(
wait for StartBtn 20
tap StartBtn
wait 9
tap Home
wait 9
tap PetRoom
wait 9
drag Cat002 SoccerBall 0.5
wait 0.5

# An egg comes out of the cart, and hatches.
tap NpcListButton
wait 3
tap Tabs/Pet/CloseSprite
wait 1
press 0 PetContainer/Dog002
move 0 180 300 0.3
move 0 640 170 0.5
release 0
wait 1
tap Close/Touch
wait 2
tap Dog002
wait 2
tap Dog002
wait 2
tap Dog002
wait 2
tap Dog002
wait 4

# It eats until it has grown, and gets a crown.
tap BoneSnack
tap FishSnack
tap CarrotSnack
tap FishCan
wait 0.5
drag BoneSnack Dog002/Mouth 0.5
wait 3
drag FishSnack Dog002/Mouth 0.5
wait 3
drag CarrotSnack Dog002/Mouth 0.5
wait 3
drag FishCan Dog002/Mouth 0.5
wait 4
drag PetHat2 Dog002/Main/Pet_Headwear 0.5
wait 1

# It has a bath, uses the toilet, and goes to bed. The shovel goes over all the floor before the toilet.
drag Dog002 Bathtub/Pool 0.6
wait 2
drag Dog002/Mouth PetToilet/Main/Sprite 0.6
wait 4
drag Dog002 PetBed/Main/Sprite 0.6
wait 1
expect object PetShit
press 0 Shovel
move 0 150 155 0.3
move 0 310 155 0.6
move 0 310 125 0.1
move 0 150 125 0.6
move 0 150 95 0.1
move 0 310 95 0.6
move 0 310 70 0.1
move 0 150 70 0.6
release 0
wait 1
expect no object PetShit
wait 10
die
)");
    EXPECT_EQ(played.code, 137) << played.lastLine;

    Start();
    Visit(PageNumber::P006);
    for (int frame = 0; frame < 60; frame++) RunFrame();
    const SceneObject* dog = Scenes::Find("Dog002");
    ASSERT_TRUE(dog);
    EXPECT_EQ(dog->Need<PetBase>().petGrade(), IPet::Adult);
    EXPECT_EQ(dog->Need<PetState>().PetCurrentState(), PetState::Sleep);
    const SandboxSlot& head = dog->NeedPath("Main/Pet_Headwear").Need<SandboxSlot>();
    ASSERT_EQ(head.objectCount(), 1);
    EXPECT_EQ(head.objects().front()->object().name(), "PetHat2");
    EXPECT_FALSE(Scenes::Find("PetShit"));
}

}  // namespace
}  // namespace game::Sandbox
