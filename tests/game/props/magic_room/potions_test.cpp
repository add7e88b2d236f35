// The magic room's colours, and what they do to people.
#include "game/characters/face/animator_deployer.h"
#include "game/characters/face/skin.h"
#include "game/characters/look/cloth_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/props/magic_room/custum_action_after_place_pot.h"
#include "game/props/magic_room/custum_action_skin_color_tube.h"
#include "game/sandbox/records/extensions.h"
#include "tests/game/props/magic_room/magic_room_fixture.h"

using namespace game::Sandbox;
using game::Characters::AreAlike;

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
    EXPECT_EQ(SkinOf(mum), (Color{1, 86 / 255.f, 165 / 255.f, 1}));
    EXPECT_NEAR(red.localEulerAngles(), 70, 1);
    Wait(0.5);
    EXPECT_NEAR(red.localEulerAngles(), 0, 0.01);
    HoldOver(mum, clear);
    EXPECT_EQ(SkinOf(mum), own);
}

TEST_F(Potions, WhatIsLetGoOverAHeadIsTakenByAHand) {
    AddGround();
    SandboxObject &mum = MakePerson("Npc002", {-6, 1}),
                  &red = MakeMagic("Object/SkinColorTube_P007_001", {0, 1});
    const Color own = SkinOf(mum);
    Carry(At(red) + Vec2(0, 0.4f), At(mum) + Vec2(0, 3.5f));
    Wait(1);
    EXPECT_NE(SkinOf(mum), own);
    EXPECT_TRUE(red.LiesIn(mum));
    EXPECT_EQ(red.localEulerAngles(), 0);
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

TEST_F(Potions, ThePotMixesColorsIntoANewTubeOnTheTable) {
    AddGround();
    SandboxObject &pot = MakeMagic("Pot", {0, 1}), &table = MakeMagic("Table", {-8, 2}),
                  &spoon = MakeMagic("Object/MagicSpoon", {8, 1});
    auto& mixes = pot.Need<CustumActionAfterPlacePot>();
    mixes.tableTf = table.FindSlot("Top");
    const auto drop = [&](const char* tube) {
        SandboxObject& thing = MakeMagic(tube, {12, 1});
        const Ref<SandboxObject> remembered = thing;
        Carry(At(thing) + Vec2(0, 0.4f), {0, 5});
        Wait(0.7);
        EXPECT_FALSE(remembered) << "it is used up";
        Wait(1);
    };
    PutInto(pot, "Container", spoon);
    drop("Object/SkinColorTube_P007_001");
    const Color red = mixes.waterSR->color;
    EXPECT_TRUE(AreAlike(red, {1, 86 / 255.f, 165 / 255.f}));
    EXPECT_EQ(table.FindSlot("Top")->objectCount(), 0);

    drop("Object/SkinColorTube_P007_007");
    const Color mixed = mixes.waterSR->color;
    EXPECT_TRUE(AreAlike(mixed, {147 / 255.f, 146 / 255.f, 210 / 255.f}));
    ASSERT_EQ(table.FindSlot("Top")->objectCount(), 1);
    const SandboxObject& made = *table.FindSlot("Top")->objects().front();
    EXPECT_EQ(TubeOf(made).tubeSkinColor(), mixed);
    EXPECT_EQ(made.objectSerializeInfo().CreatedType, CreatedType::New)
        << "it is there tomorrow, even if the game ends now";
    const float onTheTable = made.objectSerializeInfo().LocalPosition->x;
    EXPECT_GT(std::abs(At(made).x + 8 - onTheTable), 1) << "it is still over the pot";
    Wait(2.5);
    EXPECT_NEAR(At(made).x, -8 + onTheTable, 0.01);

    SandboxObject& mum = MakePerson("Npc002", {-14, 1});
    HoldOver(mum, spoon);
    EXPECT_TRUE(AreAlike(SkinOf(mum), mixed));
    drop("Object/SkinColorTube_P007_021");
    EXPECT_TRUE(AreAlike(mixes.waterSR->color, {1, 1, 1}));
    EXPECT_EQ(table.FindSlot("Top")->objectCount(), 1);

    // All of them find room there, also where others lie already.
    mixes.randomX = {onTheTable, onTheTable};
    for (int i = 0; i < 6; i++) drop("Object/SkinColorTube_P007_001");
    Wait(2.5);
    EXPECT_EQ(table.FindSlot("Top")->objectCount(), 6);
    for (const SandboxObject* each : table.FindSlot("Top")->objects())
        EXPECT_NEAR(At(*each).y, At(made).y, 0.3);
}

TEST_F(Potions, WhatIsNoColorComesOutOfThePotAgain) {
    AddGround();
    MakeMagic("Pot", {0, 1});
    SandboxObject &potion = MakeMagic("Object/MagicPotions_P007_004", {8, 1}),
                  &fox = MakePet("Fox", IPet::Child, {-8, 1});
    for (SandboxObject* each : {&potion, &fox}) {
        Carry(At(*each) + Vec2(0, 0.5f), {0, 5});
        Wait(0.3);
        EXPECT_LT(each->localScale().x, 0.9f) << "it falls in";
        Wait(1.5);
        EXPECT_EQ(each->localScale(), each->initialLocalScale());
        EXPECT_TRUE(each->Interactive());
        EXPECT_LT(At(*each).x, -2) << "beside the pot, not before its fire";
        EXPECT_LT(At(*each).y, 2);
    }
}

TEST_F(Potions, EachBottleDoesWhatItsSignTells) {
    SandboxObject& mum = MakePerson("Npc002", {-6, 1});
    const auto& body = *game::Characters::DeployersGenerator::Of(mum);
    const auto give = [&](int number) {
        SandboxObject& potion =
            MakeMagic(fmt::format("Object/MagicPotions_P007_00{}", number).c_str(), {6, 1});
        HoldOver(mum, potion, 1.5);
        Destroy(&potion.object());
    };
    const auto shows = [&](const char* face) {
        return mum.object().NeedBelow("MagicPotionParticle2").NeedPath(face).active();
    };
    const SceneObject& around = mum.object().NeedBelow("MagicPotionParticle");
    give(1);
    EXPECT_TRUE(shows("Sprite1"));
    give(2);
    EXPECT_EQ(around.childCount(), 1);
    give(4);
    EXPECT_FALSE(shows("Sprite1") || shows("Sprite2"));
    EXPECT_EQ(around.childCount(), 1);

    give(7);
    EXPECT_FALSE(mum.person()->isAdult());
    give(3);
    EXPECT_TRUE(mum.person()->isAdult());
    give(8);
    EXPECT_TRUE(body.clothDeployer()->isMermaid);
    give(6);
    EXPECT_FALSE(body.clothDeployer()->isMermaid);
}

TEST_F(Potions, TheWandGivesBackOnesOwnSkin) {
    SandboxObject &mum = MakePerson("Npc002", {-6, 1}),
                  &red = MakeMagic("Object/SkinColorTube_P007_001", {0, 1}),
                  &wand = Make("Contents/Common/Prefabs/Toys/MagicWand", {4, 1});
    const Color own = SkinOf(mum);
    HoldOver(mum, red);
    HoldOver(mum, wand);
    EXPECT_EQ(SkinOf(mum), own);
}
