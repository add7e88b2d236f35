// The magic room's colours, and what they do to people.
#include "game/characters/face/animator_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/props/magic_room/custum_action_skin_color_tube.h"
#include "game/sandbox/records/extensions.h"
#include "tests/game/props/magic_room/magic_room_fixture.h"

using namespace game::Sandbox;

namespace {

struct Potions : MagicRoom {
    static Color SkinOf(const SandboxObject& person) {
        return game::Characters::DeployersGenerator::Of(person)->animatorDeployer()->skinColor();
    }
    // Carries a thing over a head, and away again.
    static void HoldOver(SandboxObject& person, SandboxObject& thing, double seconds = 0.5) {
        auto* touches = SandboxBehaviourManager::GetBehaviour(
            *BehaviourType::Named("Sandbox.SandBoxBehaviorContact"), *person.FindSlot("ParticleHair"), thing);
        ASSERT_TRUE(touches);
        touches->Enter();
        Wait(seconds);
        touches->End();
    }
    static CustumActionSkinColorTube& TubeOf(const SandboxObject& tube) {
        return tube.Need<CustumActionSkinColorTube>();
    }
};

}  // namespace

TEST_F(Potions, TubesColorTheSkinAndTheClearOneGivesBackOnesOwn) {
    SandboxObject &mum = MakePerson("Npc002", {-6, 1}),
                  &red = MakeMagic("Object/SkinColorTube_P007_001", {0, 1}),
                  &clear = MakeMagic("Object/SkinColorTube_P007_021", {4, 1});
    const Color own = SkinOf(mum);
    HoldOver(mum, clear);
    EXPECT_EQ(SkinOf(mum), own);
    HoldOver(mum, red, 0.3);
    EXPECT_EQ(SkinOf(mum), (Color{246 / 255.f, 92 / 255.f, 104 / 255.f, 1}));
    EXPECT_NEAR(red.localEulerAngles(), 70, 1);
    Wait(0.5);
    EXPECT_NEAR(red.localEulerAngles(), 0, 0.01);
    HoldOver(mum, clear);
    EXPECT_EQ(SkinOf(mum), own);
}

TEST_F(Potions, ATubeKeepsAMixedColor) {
    SandboxObject& tube = MakeMagic("Object/SkinColorTube_P007_001", {0, 1});
    TubeOf(tube).BecomeMixed({0.25f, 0.5f, 0.75f, 1});
    TubeOf(tube).Serialize();
    SandboxObject& tomorrow = MakeMagic("Object/SkinColorTube_P007_001", {4, 1});
    const Color first = TubeOf(tomorrow).tubeSkinColor();
    Extensions::UpdateExtraData(tomorrow.objectSerializeInfo(), "Main_SkinColorTubeSerialization_tubeColor",
                                std::string("mud"));
    TubeOf(tomorrow).Deserialize();
    EXPECT_EQ(TubeOf(tomorrow).tubeSkinColor(), first);
    Extensions::CopyFrom(tomorrow.objectSerializeInfo(), tube.objectSerializeInfo(), false);
    TubeOf(tomorrow).Deserialize();
    EXPECT_EQ(TubeOf(tomorrow).tubeSkinColor(), (Color{0.25f, 0.5f, 0.75f, 1}));
}
