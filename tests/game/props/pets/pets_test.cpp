// An egg becomes a friend.
#include <climits>

#include "game/props/party/custom_action_after_contact_drink_machine.h"
#include "game/props/pets/custom_action_pet.h"
#include "game/props/pets/pet_food_item.h"
#include "game/props/pets/pet_utils.h"
#include "game/sandbox/behaviours/sandbox_behaviour_feed.h"
#include "game/sandbox/records/extensions.h"
#include "tests/game/props/pets/pet_fixture.h"

using namespace game::Sandbox;

namespace {

class Pets : public PetFixture {
 protected:
    static PetState::State StateOf(const SandboxObject& pet) {
        return pet.Need<PetState>().PetCurrentState();
    }
    static bool CanBeTouched(const SandboxObject& pet) {
        return pet.mainSlot()->object().Need<Collider>().enabled();
    }
    SandboxObject& MakeFood(int exp) const {
        SandboxObject& food = Make("PetFood/BoneSnack", {5, 1});
        food.Need<PetFoodItem>().exp = exp;
        return food;
    }
};

}  // namespace

TEST_F(Pets, HatchAtTheFourthTap) {
    SandboxObject& pet = MakePet("Dog001", IPet::Egg);
    auto& base = pet.Need<PetBase>();
    for (int tap = 1; tap <= 4; tap++) {
        EXPECT_EQ(base.petGrade(), IPet::Egg);
        EXPECT_TRUE(CanBeTouched(pet));
        pet.mainSlot()->onClick()();
        Wait(0.1);
        EXPECT_EQ(base.PetAttachmentSwitch()->TextureOf("liewen")->path,
                  fmt::format("Contents/P006PetRoom/Textures/Egg/liewen{}.dyn", tap));
        EXPECT_EQ(CanBeTouched(pet), tap < 4);
        Wait(1.7);
    }
    EXPECT_EQ(base.petGrade(), IPet::Child);
    EXPECT_EQ(Extensions::GetExtraData<int>(pet.objectSerializeInfo(), "Dog001_PetBase_Dog001_petGrade"), 1);
    EXPECT_EQ(pet.object().NeedPath("Main/egg").childCount(), 0);
    Wait(2);
    EXPECT_EQ(StateOf(pet), PetState::Idle);
    EXPECT_TRUE(CanBeTouched(pet));
}

TEST_F(Pets, HatchAndEatAlsoWhenTheyArePutAwayMeanwhile) {
    SandboxObject &egg = MakePet("Dog001", IPet::Egg), &young = MakePet("Cow", IPet::Child, {5, 1});
    for (int tap = 0; tap < 4; tap++) {
        egg.mainSlot()->onClick()();
        Wait(0.5);
    }
    young.Need<PetState>().OnFoodEnter(MakeFood(50));
    Wait(0.5);
    for (const SandboxObject* pet : {&egg, &young}) pet->object().active(false);
    Wait(3);
    for (const SandboxObject* pet : {&egg, &young}) {
        pet->object().active(true);
        Wait(4);
        EXPECT_EQ(pet->Need<PetBase>().petGrade(), IPet::Child);
        EXPECT_EQ(StateOf(*pet), PetState::Idle);
        EXPECT_TRUE(CanBeTouched(*pet));
        EXPECT_TRUE(pet->Need<PetBase>().PetAnimator()->IsIn("aniIdle"));
        EXPECT_FALSE(pet->Need<PetBase>().petExpUI->contentRt->active());
    }
    EXPECT_EQ(young.Need<PetBase>().petExpUI->curExp(), 50);
}

TEST_F(Pets, GrowUpWhenTheyHaveEatenEnoughAndKeepTheirHats) {
    SandboxObject &pet = MakePet("Cow", IPet::Child), &hat = Make("PetWear/PetHat2", {3, 1});
    auto& base = pet.Need<PetBase>();
    PutInto(pet, "Pet_Headwear", hat, "Sandbox.SandboxBehaviourPetWear");
    EXPECT_FLOAT_EQ(hat.localScale().x, 1);

    pet.Need<PetState>().OnFoodEnter(MakeFood(50));
    Wait(0.5);
    EXPECT_EQ(StateOf(pet), PetState::Eat);
    EXPECT_FALSE(CanBeTouched(pet));
    Wait(2);
    EXPECT_EQ(StateOf(pet), PetState::Idle);
    EXPECT_TRUE(CanBeTouched(pet));
    EXPECT_EQ(Extensions::GetExtraData<int>(pet.objectSerializeInfo(), "Cow_PetBase_Cow_petExp"), 50);

    // Food and drink fill the bar together.
    base.DoRealEat(70);
    pet.Need<PetState>().OnFoodEnter(MakeFood(70));
    Wait(4);
    EXPECT_EQ(base.petGrade(), IPet::Adult);
    EXPECT_EQ(pet.object().NeedPath("Main/adult").childCount(), 1);
    EXPECT_EQ(pet.object().NeedPath("Main/child").childCount(), 0);
    EXPECT_FLOAT_EQ(hat.localScale().x, 1.2f);
}

TEST_F(Pets, ForgetAtOnceWhatTheyDidWhenAChildPicksThemUp) {
    SandboxObject& pet = MakePet("Fox", IPet::Adult);
    auto& state = pet.Need<PetState>();
    for (const PetState::State before : {PetState::IdleShow, PetState::Eat, PetState::Shit}) {
        state.ChangeState(before);
        Wait(0.2);
        state.ChangeState(PetState::Drop);
        EXPECT_TRUE(CanBeTouched(pet)) << before;
        Wait(5);
        EXPECT_EQ(StateOf(pet), PetState::Drop) << before;
    }
}

TEST_F(Pets, GrowByAsMuchAsIsInTheCup) {
    const struct {
        float liquid;
        int exp;
    } cases[] = {{0.8f, 20}, {0.4f, 10}, {-0.05f, 0}};
    for (const auto& each : cases) {
        SandboxObject &pet = MakePet("Cat003", IPet::Child),
                      &thing = *SandboxObjectManager::CreateObject("Contents/P005Party/Prefabs/Object/Cup",
                                                                   &world->object());
        Frames(3);
        auto& cup = thing.Need<game::CustomActionAfterContactDrinkMachine>();
        cup.ChangeMatData("_Progress", each.liquid, "", 0);
        Frames(2);
        auto* drink =
            SandboxBehaviourManager::GetBehaviour<SandBoxBehaviorFeed>(*pet.FindSlot("Mouth"), thing);
        drink->Enter();
        Wait(4);
        EXPECT_FLOAT_EQ(cup.liquidprogress(), -0.05f);
        drink->End();
        EXPECT_EQ(pet.Need<PetBase>().petExpUI->curExp(), each.exp);
        EXPECT_EQ(StateOf(pet), PetState::Idle);
        Destroy(&pet.object());
        Frames(1);
    }
}

TEST_F(Pets, DrinkNoMoreWhenTheyAreCarriedOff) {
    AddGround();
    SandboxObject &pet = MakePet("Dog004", IPet::Child, {0, 1}), &jug = Make("PetFood/MilkJug", {-5, 1});
    const Vec2 mouth = world->object().ToLocal(pet.FindSlot("Mouth")->object().worldPosition());
    Press(At(jug) + Vec2(0, 0.5f));
    Move(mouth, 20);
    Wait(0.3);
    const std::string drink = pet.Need<PetBase>().drinkId();
    EXPECT_TRUE(IsTweening(drink));
    Press(At(pet) + Vec2(0.5f, 0.5f), 1);
    Move({6, 4}, 20, 1);
    EXPECT_FALSE(IsTweening(drink));
    EXPECT_FALSE(pet.Need<PetBase>().petExpUI->contentRt->active());
    EXPECT_EQ(StateOf(pet), PetState::Drop);
}

TEST_F(Pets, DrinkFromTheSideToWhichTheyLook) {
    SandboxObject &pet = MakePet("Dog004", IPet::Child), &jug = Make("PetFood/MilkJug", {5, 1});
    auto& drink = *SandboxBehaviourManager::GetBehaviour<SandBoxBehaviorFeed>(*pet.FindSlot("Mouth"), jug);
    for (const bool looksRight : {false, true}) {
        pet.isFlipMainSlot(looksRight);
        drink.Enter();
        Wait(0.3);
        EXPECT_FLOAT_EQ(jug.localScale().x, looksRight ? -1 : 1);
        EXPECT_NEAR(std::remainder(jug.object().localRotation(), 360.f), looksRight ? -35 : 35, 0.01);
        drink.End();
        Wait(0.3);
        EXPECT_FLOAT_EQ(jug.localScale().x, 1);
    }
}

TEST_F(Pets, GoBackAfterADrinkOnlyToWhatGoesOnByItself) {
    using enum PetState::State;
    const struct {
        PetState::State before, now, after;
    } cases[] = {{Dance, Idle, Dance}, {Eat, Idle, Idle}, {Drop, Dance, Idle}, {Idle, Sleep, Sleep}};
    for (const auto& each : cases) {
        SandboxObject& pet = MakePet("Panda", IPet::Adult);
        auto& state = pet.Need<PetState>();
        state.ChangeState(each.before);
        state.ChangeState(each.now);
        state.EndDrink();
        EXPECT_EQ(StateOf(pet), each.after) << each.before << " " << each.now;
        Destroy(&pet.object());
        Frames(1);
    }
}

TEST_F(Pets, FindWhatTheyHadEatenAndPassOverNumbersThatMakeNoSense) {
    const struct {
        int savedGrade, savedExp, grade, exp;
    } cases[] = {{1, 40, IPet::Child, 40},
                 {7, -5, IPet::Egg, 0},
                 {1, 81, IPet::Child, 0},
                 {-1, INT_MAX, IPet::Egg, 0}};
    for (const auto& each : cases) {
        SandboxObject& pet = *SandboxObjectManager::CreateObject(
            "Contents/P006PetRoom/Prefabs/Pet/Rabbit/Rabbit", &world->object());
        Extensions::UpdateExtraData(pet.objectSerializeInfo(), "Rabbit_PetBase_Rabbit_petGrade",
                                    each.savedGrade);
        Extensions::UpdateExtraData(pet.objectSerializeInfo(), "Rabbit_PetBase_Rabbit_petExp", each.savedExp);
        pet.Deserialize();
        Frames(3);
        const PetExpUI& bar = *pet.Need<PetBase>().petExpUI;
        EXPECT_EQ(pet.Need<PetBase>().petGrade(), each.grade);
        EXPECT_EQ(bar.curExp(), each.exp);
        EXPECT_FLOAT_EQ(bar.fill->fillAmount, static_cast<float>(each.exp) / 80);
    }
}

TEST_F(Pets, TablesTellHowThingsAreWorn) {
    EXPECT_FLOAT_EQ(PetUtils::GetPetDecoInfo("Dog001", "PetHat1", IPet::Child)->scale.x, 0.87f);
    EXPECT_FLOAT_EQ(PetUtils::GetPetDecoInfo("Elephant", "PetHat1", IPet::Adult)->scale.y, 1.2f);
    EXPECT_FALSE(PetUtils::GetPetDecoInfo("Dragon", "PetHat1", IPet::Adult));
    EXPECT_FALSE(PetUtils::GetPetDecoInfo("Dog001", "Boots", IPet::Adult));
}
