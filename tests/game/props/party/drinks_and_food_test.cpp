// What is poured, dipped, grilled and fired at the party.
#include <cmath>

#include "engine/drawing/sprite_renderer.h"
#include "game/props/common/change_food_state.h"
#include "game/props/common/drink_data.h"
#include "game/props/party/custom_action_after_contact_drink_machine.h"
#include "game/sandbox/behaviours/feeding.h"
#include "game/sandbox/records/extensions.h"
#include "game/sound/audio_manager.h"
#include "game/sound/init_audio.h"
#include "game/sound/pv_sound_system.h"
#include "tests/game/props/pets/pet_fixture.h"

using namespace game;
using namespace game::Sandbox;

namespace {

class PartyTable : public PetFixture {
 protected:
    PartyTable() { AddGround(); }

    SandboxObject& Party(const std::string& name, Vec2 place) const {
        return Make("Contents/P005Party/Prefabs/" + name, place);
    }
    static CustomActionAfterContactDrinkMachine& CupOf(const SandboxObject& cup) {
        return cup.Need<CustomActionAfterContactDrinkMachine>();
    }
    static Color ColorIn(const SandboxObject& cup) { return CupOf(cup).sp->material().GetColor("_Color1"); }
    static ChangeFoodState& StateOf(const SandboxObject& food) {
        return food.mainSlot()->object().Need<ChangeFoodState>();
    }
};

}  // namespace

TEST_F(PartyTable, CupsMixWhatIsPouredIntoThemAndKeepIt) {
    SandboxObject &cup = Party("Object/Cup", {0, 1}), &bottle = Party("Object/BerryBottle", {5, 1}),
                  &other = Party("Object/GrapeBottle", {-5, 1}), &tomorrow = Party("Object/Cup", {2, 1});
    const auto touch = [&](SandboxObject& by) {
        return SandboxBehaviourManager::GetBehaviour(*BehaviourType::Named("Sandbox.SandBoxBehaviorContact"),
                                                     *cup.mainSlot(), by);
    };
    const auto pour = [&](SandboxObject& from, double seconds) {
        touch(from)->Enter();
        // Another cup passes by.
        touch(tomorrow)->Enter();
        touch(tomorrow)->End();
        Wait(seconds);
        touch(from)->End();
    };
    pour(other, 0.2);
    EXPECT_EQ(CupOf(cup).liquidprogress(), 0) << "it only passed by";
    pour(bottle, 0.8);
    const Color berry = ColorIn(cup);
    EXPECT_EQ(berry, bottle.Need<DrinkData>().currentcolor);
    const float half = CupOf(cup).liquidprogress();
    EXPECT_GT(half, 0.1f);
    EXPECT_LT(half, CupOf(cup).maxprogress());

    pour(other, 0.7);
    EXPECT_NE(ColorIn(cup), berry);
    EXPECT_NE(ColorIn(cup), other.Need<DrinkData>().currentcolor);

    Extensions::CopyFrom(tomorrow.objectSerializeInfo(), cup.objectSerializeInfo(), false);
    CupOf(tomorrow).Deserialize();
    EXPECT_FLOAT_EQ(CupOf(tomorrow).liquidprogress(), CupOf(cup).liquidprogress());
    EXPECT_NEAR(ColorIn(tomorrow).r, ColorIn(cup).r, 0.001);

    constexpr const char* key = "Main_CustomActionAfterContactDrinkMachineCurrent_";
    Extensions::UpdateExtraData(tomorrow.objectSerializeInfo(), std::string(key) + "Progress", 99.f);
    Extensions::UpdateExtraData(tomorrow.objectSerializeInfo(), std::string(key) + "Color1",
                                std::string("red"));
    CupOf(tomorrow).Deserialize();
    EXPECT_FLOAT_EQ(CupOf(tomorrow).liquidprogress(), CupOf(cup).liquidprogress());
}

TEST_F(PartyTable, ACupStandsUnderTheTapWhereItWasFilled) {
    SandboxObject &machine = Party("Building/DrinkMachine", {0, 2}), &cup = Party("Object/CupRound", {5, 1});
    Carry(At(cup) + Vec2(0, 0.5f), At(machine) + Vec2(0, 1.2f));
    Wait(1);
    EXPECT_EQ(cup.belongSlot, machine.FindSlot("Tray"));
    EXPECT_GT(CupOf(cup).liquidprogress(), 0);
    machine.FindSlot("Lever")->onClick()();
    Wait(1);
    EXPECT_EQ(CupOf(cup).liquidprogress(), CupOf(cup).maxprogress());
}

TEST_F(PartyTable, WhatIsDrunkIsNotCrunched) {
    const std::string garden = "Contents/P004Garden/Prefabs/";
    EXPECT_EQ(Feeding::SoundOf(Make(garden + "Food/Food_P004_Milk", {0, 1})), "Common_Gulp");
    EXPECT_EQ(Feeding::SoundOf(Make(garden + "DrinkFinal/Food_P004_Drink001", {2, 1})), "Common_Gulp");
    EXPECT_EQ(Feeding::SoundOf(Make(garden + "Food/Food_P004_Carrot", {4, 1})), "Common_Eat");
}

TEST_F(PartyTable, FoodIsCoatedWhereItIsHeldToTheChocolate) {
    const std::string toys = "Contents/Common/Prefabs/Toys/";
    Party("Building/ChocolateFountain", {0, 1});
    SandboxObject &held = Make(toys + "Strawberry", {-4, 1}), &letGo = Make(toys + "Donut", {4, 1});
    const Vec2 chocolate{0, 2.5f};
    Press(At(held) + Vec2(0, 0.4f));
    Wait(0.6);
    Move(chocolate, 10);
    Move({-4, 4}, 10);
    Wait(0.6);
    EXPECT_EQ(StateOf(held).CurrentState(), ChangeFoodState::normal) << "it was only carried past";
    Move(chocolate, 10);
    Wait(0.6);
    EXPECT_EQ(StateOf(held).CurrentState(), ChangeFoodState::Chocolate);
    Move({-4, 4}, 10);
    Release();

    Carry(At(letGo) + Vec2(0, 0.4f), chocolate);
    Wait(0.1);
    EXPECT_EQ(StateOf(letGo).CurrentState(), ChangeFoodState::Chocolate);
}

TEST_F(PartyTable, FoodOnTheGrillBrownsAndBurnsAndStaysSo) {
    SandboxObject &grill = Make("Contents/Common/Prefabs/Toys/BarbecuePlate", {0, 1}),
                  &food = Party("Food/Food_P005_Skewer_001", {5, 1});
    StateOf(food).CurrentState(ChangeFoodState::Chocolate);
    auto& look = food.object().NeedBelow<SpriteRenderer>();
    EXPECT_EQ(look.materials.front()->path, "Materials/FoodCook/Food_P005_Skewer_001.material");
    PutInto(grill, "Container", food);
    Wait(2);
    EXPECT_GT(look.material().GetFloat("_Progress0"), 0.5f);
    EXPECT_EQ(look.material().GetFloat("_Progress1"), 0);
    Wait(5);
    EXPECT_GT(look.material().GetFloat("_Progress1"), 1);
    EXPECT_TRUE(food.configs.feed.isBadFood);
    StateOf(food).CurrentState(ChangeFoodState::Chocolate);
    EXPECT_EQ(StateOf(food).CurrentState(), ChangeFoodState::BBQ);

    StateOf(food).Serialize();
    SandboxObject& tomorrow = Party("Food/Food_P005_Skewer_001", {5, 1});
    Extensions::CopyFrom(tomorrow.objectSerializeInfo(), food.objectSerializeInfo(), false);
    StateOf(tomorrow).Deserialize();
    EXPECT_GT(tomorrow.object().NeedBelow<SpriteRenderer>().material().GetFloat("_Progress1"), 1);
    EXPECT_FALSE(tomorrow.configs.feed.isGiver);
}

TEST_F(PartyTable, TheGrillSizzlesUntilAllIsBurnt) {
    InitAudio::Init();
    const auto sizzles = [] {
        auto& system = PVLibraryTarnSound::PVSoundSystem::Instance().playContainerSystem();
        return !system.plays().GetContainerCache("Common_Barbecue").empty();
    };
    SandboxObject &grill = Make("Contents/Common/Prefabs/Toys/BarbecuePlate", {0, 1}),
                  &first = Party("Food/Food_P005_Skewer_001", {5, 1}),
                  &second = Party("Food/Food_P005_Skewer_001", {-5, 1});
    // What lies there since the last visit is heard as soon as the page is there.
    AudioManager::instance()->sceneLoadedNCanPlaySound = false;
    PutInto(grill, "Container", first);
    EXPECT_FALSE(sizzles());
    AudioManager::instance()->sceneLoadedNCanPlaySound = true;
    Wait(3);
    EXPECT_TRUE(sizzles());
    PutInto(grill, "Container", second);
    Wait(4);
    EXPECT_GE(StateOf(first).Progress2(), 1);
    EXPECT_TRUE(sizzles());
    Wait(4);
    EXPECT_FALSE(sizzles());
}

TEST_F(PartyTable, TheCannonFiresBallsAndGivesBackTheRest) {
    SandboxObject& cannon = Party("Building/Cannon", {0, 1});
    const Ref<SandboxObject> ball = Party("Object/CannonBall_P005_04", {5, 1}),
                             cup = Party("Object/Cup", {5, 1});
    PutInto(cannon, "Container", *ball);
    Wait(8);
    EXPECT_FALSE(ball);

    PutInto(cannon, "Container", *cup);
    Wait(1.6);
    EXPECT_FALSE(cup->object().active());
    Wait(6);
    ASSERT_TRUE(cup);
    EXPECT_TRUE(cup->object().active());
    cup->currentBehaviour->DeserializeStart();
    Wait(1.6);
    EXPECT_TRUE(cup->object().active()) << "it stays there, and isn't fired at every visit";

    // It still takes balls. Who takes one out in time has it.
    EXPECT_FALSE(cannon.FindSlot("Container")->isFull());
    const Ref<SandboxObject> other = Party("Object/CannonBall_P005_05", {5, 1});
    PutInto(cannon, "Container", *other);
    EXPECT_GT(std::abs(other->object().worldPosition().x - cup->object().worldPosition().x), 0.3f)
        << "neither hides the other";
    cannon.FindSlot("Container")->RemoveObject(*other, &world->object());
    Wait(8);
    EXPECT_TRUE(other && other->object().active());
}
