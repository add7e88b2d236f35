// Those who neither hatch nor grow: hamster, koi and the gingerbread man.
#include "game/props/pets/custom_action_animal.h"
#include "game/props/pets/pet_shit.h"
#include "tests/game/props/pets/pet_fixture.h"

using namespace game::Sandbox;

namespace {

class Animals : public PetFixture {
 protected:
    static constexpr const char* feed = "Sandbox.SandBoxBehaviorFeed";

    SandboxObject& MakeMan() const {
        SandboxObject& man = *SandboxObjectManager::CreateObject(
            "Contents/P003BedRoom/Prefabs/GingerbreadMan", &world->object());
        Frames(3);
        return man;
    }
    // Something that people and animals eat, and that is there for good or was eaten up.
    SandboxObject& MakeFood() const { return Make("PetFood/Obj_P006_Catmint", {3, 1}); }
    static bool IsGone(const Ref<SandboxObject>& food) { return !food; }
};

}  // namespace

TEST_F(Animals, EatUnlessTheySleep) {
    AddGround();
    SandboxObject &hamster = Make("Animal/Hamster", {0, 1}), &bed = Make("PetBed", {6, 1});
    auto& state = hamster.mainSlot()->Need<AnimalState>();
    const Ref<SandboxObject> first = MakeFood();
    PutInto(hamster, "Mouth", *first, feed);
    EXPECT_TRUE(IsGone(first));
    EXPECT_EQ(state.PetCurrentState(), AnimalState::Idle);

    PutInto(bed, "Top", hamster);
    const Ref<SandboxObject> second = MakeFood();
    PutInto(hamster, "Mouth", *second, feed);
    EXPECT_FALSE(IsGone(second));
    EXPECT_EQ(state.PetCurrentState(), AnimalState::Sleep);

    Carry(At(hamster) + Vec2(0, 0.5f), {-5, 1});
    Wait(2);
    EXPECT_EQ(state.PetCurrentState(), AnimalState::Idle);
    PutInto(hamster, "Mouth", *second, feed);
    EXPECT_TRUE(IsGone(second));
}

TEST_F(Animals, LeaveTheirOwnKindOnTheToilet) {
    float place = 0;
    for (const auto& [name, kind] : {std::pair("Hamster", "shit001"), {"KoiFish", "Shit010"}}) {
        SandboxObject &animal = Make(std::string("Animal/") + name, {0, 1}),
                      &toilet = Make("PetToilet", {place += 3, 1});
        PutInto(toilet, "Inside", animal);
        const PetShit* left = nullptr;
        for (const SandboxObject* thing : SandboxObjectManager::objects())
            if (const auto* found = thing->object().Get<PetShit>()) left = found;
        ASSERT_TRUE(left) << name;
        EXPECT_EQ(left->PoopShit(), kind);
    }
}

TEST_F(Animals, TheGingerbreadManEatsOneThingAfterTheOtherAlsoWhenHeIsPutAwayMeanwhile) {
    SandboxObject& man = MakeMan();
    const Ref<SandboxObject> first = MakeFood(), second = MakeFood();
    PutInto(man, "Mouth", *first, feed);
    EXPECT_FALSE(first->object().active());
    PutInto(man, "Mouth", *second, feed);
    EXPECT_TRUE(second->object().active());
    man.object().active(false);
    Wait(2);
    EXPECT_TRUE(IsGone(first));

    man.object().active(true);
    PutInto(man, "Mouth", *second, feed);
    Wait(2);
    EXPECT_TRUE(IsGone(second));
}
