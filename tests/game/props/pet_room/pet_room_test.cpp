// The things of the pets' room.
#include <map>

#include "engine/drawing/sprite_renderer.h"
#include "game/props/pet_room/catmint.h"
#include "game/props/pet_room/custom_action_after_place_seesaw.h"
#include "game/props/pet_room/pet_bowl.h"
#include "game/props/pets/pet_food_item.h"
#include "game/props/pets/pet_shit.h"
#include "game/sandbox/behaviours/sight.h"
#include "game/sandbox/records/extensions.h"
#include "tests/game/props/pets/pet_fixture.h"

using namespace game::Sandbox;

namespace {

class PetRoom : public PetFixture {
 protected:
    static int CountOf(std::string_view name) {
        int count = 0;
        for (const SandboxObject* thing : SandboxObjectManager::objects())
            count += thing->object().name() == name;
        return count;
    }
    static void Hatch(const SandboxObject& egg) {
        for (int tap = 0; tap < 4; tap++) {
            egg.mainSlot()->onClick()();
            Wait(0.1);
        }
        Wait(3);
    }
};

}  // namespace

TEST_F(PetRoom, JugsFillBowlsOnceAndPetsDrinkThemEmpty) {
    AddGround();
    SandboxObject &bowl = Make("PetFood/Bowl", {3, 1}), &jug = Make("PetFood/WaterJug", {-3, 1});
    for (int i = 0; i < 2; i++) Carry(At(jug) + Vec2(0, 0.5f), At(bowl) + Vec2(0.4f, 1.5f));
    auto& state = bowl.Need<PetBowl>();
    EXPECT_EQ(state.curStatus(), PetBowl::Liquid);
    EXPECT_EQ(CountOf("PFood_P006_Water"), 1);

    SandboxObject& pet = MakePet("Fox", IPet::Child, {-6, 1});
    PutInto(pet, "Mouth", bowl, "Sandbox.SandBoxBehaviorFeed");
    EXPECT_EQ(state.curStatus(), PetBowl::Empty);
    EXPECT_EQ(CountOf("PFood_P006_Water"), 0);
    EXPECT_EQ(pet.Need<PetState>().PetCurrentState(), PetState::Eat);

    // Tomorrow there is new water, and putting it in saves nothing.
    Extensions::UpdateExtraData(bowl.objectSerializeInfo(), "Bowl_PetBowl", int{PetBowl::Liquid});
    state.Deserialize();
    EXPECT_EQ(CountOf("PFood_P006_Water"), 1);
    Extensions::UpdateExtraData(bowl.objectSerializeInfo(), "Bowl_PetBowl", 99);
    state.Deserialize();
    EXPECT_EQ(state.curStatus(), PetBowl::Empty);
}

TEST_F(PetRoom, FoodGoesToTheMouthItIsHeldToOrTheBowlItIsLetGoOver) {
    AddGround();
    // What has become of an apple that was let go there.
    const auto drop = [&](Vec2 place) -> std::string {
        const Ref<SandboxObject> apple = Make("Contents/Common/Prefabs/Toys/Apple", {6, 1});
        Carry({6, 1.5f}, place);
        Wait(1);
        if (!apple || !apple->object().active()) return "eaten";
        const std::string where = apple->belongSlot->object().name();
        apple->belongSlot->RemoveObject(*apple, nullptr);
        Destroy(&apple->object());
        return where;
    };
    const auto check = [&](SandboxObject& eater, const char* mouth) {
        SCOPED_TRACE(eater.object().name());
        SandboxBehaviour::PutDown(eater, eater.object().worldPosition());
        Wait(1);
        const Vec2 face = world->object().ToLocal(eater.FindSlot(mouth)->object().worldPosition());
        float head = 0;
        for (const Collider* part : eater.mainSlot()->object().GetAllBelow<Collider>())
            head = std::max(head, world->object().ToLocal(part->bounds().max).y);
        EXPECT_EQ(drop({face.x, head + 0.8f}), "Ground") << "it isn't on the hair";
        SandboxObject& bowl = Make("PetFood/Bowl", {face.x, 0.7f});
        SandboxBehaviour::PutDown(bowl, bowl.object().worldPosition());
        // Who has hands takes what comes near them.
        if (!eater.person()) EXPECT_EQ(drop({face.x, 1.1f}), "Container");
        EXPECT_EQ(drop(face), "eaten");
        for (const SandboxObject* each : {&eater, &bowl}) Destroy(&each->object());
        RunFrame();
    };
    for (const IPet::Grade grade : {IPet::Child, IPet::Adult}) check(MakePet("Dog004", grade), "Mouth");
    check(Make("Animal/Hamster", {0, 1}), "Mouth");
    for (const char* person : {"Npc001", "Npc002"})
        check(Make(std::string("Contents/Common/Prefabs/Npc/") + person, {0, 1}), "AdultMouth");
}

TEST_F(PetRoom, FoodSwimsBesideABather) {
    AddGround();
    SandboxObject &tub = Make("Bathtub", {0, 2}), &girl = Make("Contents/Common/Prefabs/Npc/Npc001", {-1, 4});
    PutInto(tub, "Pool", girl, "Sandbox.SandboxBehaviourSwimming");
    Wait(1);
    const Vec2 face = world->object().ToLocal(girl.FindSlot("AdultMouth")->object().worldPosition());
    const Ref<SandboxObject> apple = Make("Contents/Common/Prefabs/Toys/Apple", {6, 1});
    Carry({6, 1.5f}, face + Vec2(0.8f, -0.4f));
    Wait(1);
    ASSERT_TRUE(apple);
    EXPECT_EQ(apple->belongSlot, tub.FindSlot("Pool"));
}

TEST_F(PetRoom, SmallAndLargeOnesLookOverTheRimOfTheTub) {
    AddGround();
    for (const char* path :
         {"Contents/Common/Prefabs/Npc/Npc001", "Contents/Common/Prefabs/Npc/Npc002", "Animal/Hamster"}) {
        SandboxObject &tub = Make("Bathtub", {0, 2}), &who = Make(path, {0, 4});
        PutInto(tub, "Pool", who, "Sandbox.SandboxBehaviourSwimming");
        Wait(2);
        EXPECT_FALSE(Sight(who).Now().hidesFaces()) << path;
        const float rim = 1.6f, middle = who.mainSlot()->middle().y - tub.object().worldPosition().y;
        EXPECT_LT(middle, rim + 1) << path << " sits above the water";
        Destroy(&tub.object());
        RunFrame();
    }
}

TEST_F(PetRoom, TowelsHangFromTheRodHoweverManyThereAre) {
    SandboxObject& rod = Make("TowelHook", {0, 6});
    for (const char* name : {"PinkTowel", "YellowTowel", "Sponge"}) {
        SandboxObject& towel = Make(name, {0, 5});
        PutInto(rod, "HangContainer", towel);
        Wait(1);
        EXPECT_FLOAT_EQ(towel.localPosition().y, 0) << name;
    }
}

TEST_F(PetRoom, WhatPetsWearStandsOnShelves) {
    SandboxObject &shelf = Make("Shelf", {0, 5}), &crown = Make("PetWear/PetHat2", {0, 6});
    PutInto(shelf, "Top", crown);
    Wait(1);
    const float board = shelf.FindSlot("Top")->placeCollider->bounds().center().y;
    EXPECT_NEAR(crown.object().GetBelow<SpriteRenderer>()->worldBounds().min.y, board, 0.1f);
}

TEST_F(PetRoom, WhoBathesMakesRoomForAThirdOne) {
    AddGround();
    const SandboxObject& tub = Make("Bathtub", {0, 2});
    std::vector<float> places;
    std::vector<SandboxObject*> bathers;
    for (const char* name : {"Npc001", "Npc002", "Npc003"}) {
        bathers.push_back(&Make(std::string("Contents/Common/Prefabs/Npc/") + name, {-6, 1}));
        Carry({-6, 2}, {-0.6f, 4});
        Wait(2);
        EXPECT_EQ(bathers.back()->belongSlot, tub.FindSlot("Pool")) << name;
    }
    for (const SandboxObject* each : bathers) places.push_back(each->object().worldPosition().x);
    EXPECT_LT(Sight(*bathers.back()).Now().ofThing, 0.3f) << "whoever came last is seen";
    std::ranges::sort(places);
    EXPECT_GT(std::min(places[1] - places[0], places[2] - places[1]), 0.6f);
    EXPECT_GT(places[2] - places[0], 1.8f) << "the first one has moved aside";
}

TEST_F(PetRoom, WhoComesIntoTheWaterWithWingsHidesNoFace) {
    AddGround();
    SandboxObject &pool = Make("Contents/P005Party/Prefabs/Building/Pool", {0, 2}),
                  &girl = Make("Contents/Common/Prefabs/Npc/Npc004", {-0.3f, 4}),
                  &witch = Make("Contents/Common/Prefabs/Npc/Npc009", {0, 4});
    PutInto(witch, "Wings", Make("Contents/Common/Prefabs/DressUp/Wings5", {5, 1}),
            "Sandbox.SandboxBehaviourWear");
    for (SandboxObject* each : {&girl, &witch}) {
        PutInto(pool, "Pool", *each, "Sandbox.SandboxBehaviourSwimming");
        Wait(3);
    }
    for (SandboxObject* each : {&girl, &witch})
        EXPECT_LT(Sight(*each).Now().ofFaces, 0.1f) << each->object().name();
}

TEST_F(PetRoom, WhoHatchesInTheNestHidesNoFaceAndWhoComesIsSeen) {
    AddGround();
    SandboxObject& nest = Make("Nest", {0, 2});
    std::vector<SandboxObject*> pets;
    for (const char* key : {"Dog001", "Cat001", "Unicorn"}) {
        const float place = 0.4f * static_cast<float>(pets.size()) - 0.4f;
        pets.push_back(&MakePet(key, IPet::Egg, {place, 4}));
        PutInto(nest, "Top", *pets.back());
    }
    for (const SandboxObject* pet : pets) Hatch(*pet);
    for (SandboxObject* pet : pets) {
        EXPECT_TRUE(pet->Need<PetBase>().isHatched());
        EXPECT_LT(Sight(*pet).Now().ofFaces, 0.2f) << pet->object().name();
    }

    // There is no room for all of them, but whoever was let go last is seen.
    for (const char* key : {"Cat003", "Panda", "Fox"}) {
        SandboxObject& pet = MakePet(key, IPet::Child, {0, 4});
        PutInto(nest, "Top", pet);
        Wait(3);
        EXPECT_LT(Sight(pet).Now().ofThing, 0.1f) << key;
    }
}

TEST_F(PetRoom, EggsInTheNestCanBeHatchedInAnyOrder) {
    AddGround();
    std::vector<std::string> order{"Cat001", "Dog001", "Unicorn"};
    do {
        SandboxObject& nest = Make("Nest", {0, 2});
        std::map<std::string, SandboxObject*> eggs;
        for (const auto& [key, place] : {std::pair("Cat001", 0.f), {"Dog001", -1.f}, {"Unicorn", 1.f}}) {
            eggs[key] = &MakePet(key, IPet::Egg, {place, 4});
            PutInto(nest, "Top", *eggs[key]);
        }
        for (const std::string& key : order) {
            SandboxObject& pet = *eggs.extract(key).mapped();
            const auto check = [&](const char* when) {
                for (const auto& [name, egg] : eggs)
                    EXPECT_LT(Sight(*egg).Now().ofThing, 0.4f) << name << ", when " << key << when;
            };
            Hatch(pet);
            check(" has hatched");
            pet.Need<PetBase>().GrowUpCallFunc(true, 0);
            Wait(3);
            check(" has grown");
        }
        Destroy(&nest.object());
        RunFrame();
    } while (std::ranges::next_permutation(order).found);
}

TEST_F(PetRoom, CatmintComesOutOfItsBoxAndPetsDanceAfterIt) {
    AddGround();
    SandboxObject& box = Make("CatmintBox", {0, 1});
    SandboxObjectManager::currentScene(game::PageNumber::P006);
    box.objectSerializeInfo().CreatedType = CreatedType::Scene;
    Wait(1);
    auto& mint = box.Need<CustomActionAfterPlaceCatmint>();
    EXPECT_EQ(mint.CatmintCount(), 10);
    for (int left = 9; left >= 0; left--) {
        mint.OnClickCatmint();
        EXPECT_EQ(mint.CatmintCount(), left);
    }
    EXPECT_FALSE(box.object().NeedPath("Main/Part002").active());
    Wait(1);

    SandboxObject* sprig = SandboxObjectManager::objects().back();
    ASSERT_EQ(sprig->object().name(), "Obj_P006_Catmint");
    SandboxObject& pet = MakePet("Cat001", IPet::Adult, {5, 1});
    PutInto(pet, "Mouth", *sprig, "Sandbox.SandBoxBehaviorFeed");
    EXPECT_EQ(pet.Need<PetState>().PetCurrentState(), PetState::Dance);
    SandboxObjectManager::currentScene(game::PageNumber::None);
}

TEST_F(PetRoom, BasinsHaveNoMoreThanTenSprigsAbout) {
    SandboxObject& basin = Make("CatmintBasin", {0, 1});
    for (int i = 0; i < 12; i++) basin.mainSlot()->onClick()();
    EXPECT_EQ(CountOf("Obj_P006_Catmint"), 10);
    PutInto(basin, "Container", *SandboxObjectManager::objects().back());
    Frames(2);
    EXPECT_EQ(CountOf("Obj_P006_Catmint"), 9);
    basin.mainSlot()->onClick()();
    EXPECT_EQ(CountOf("Obj_P006_Catmint"), 10);
}

TEST_F(PetRoom, PetsLeaveTheirOwnKindOnTheToiletAndTheShovelClearsIt) {
    AddGround();
    SandboxObject &toilet = Make("PetToilet", {0, 1}), &pet = MakePet("Elephant", IPet::Child, {5, 1});
    PutInto(toilet, "Inside", pet);
    EXPECT_EQ(pet.Need<PetState>().PetCurrentState(), PetState::Shit);
    Wait(1);
    SandboxObject* poo = SandboxObjectManager::objects().back();
    EXPECT_EQ(poo->Need<PetShit>().PoopShit(), "shit003");
    EXPECT_EQ(Extensions::GetExtraData<std::string>(poo->objectSerializeInfo(), "PetShit_PetShit"),
              "shit003");

    Extensions::UpdateExtraData(poo->objectSerializeInfo(), "PetShit_PetShit",
                                std::string("../../Egg/Egg_Cow"));
    poo->Need<PetShit>().Deserialize();
    EXPECT_EQ(poo->Need<PetShit>().PoopShit(), "shit003");

    SandboxObject* shovel =
        SandboxObjectManager::CreateObject("Contents/Common/Prefabs/Toys/Shovel", &world->object());
    shovel->localPosition({-8, 1});
    Frames(3);
    Press(At(*shovel) + Vec2(0, 0.6f));
    Move(At(*poo) + Vec2(0.35f, 0.9f), 20);
    Wait(0.3);
    EXPECT_EQ(CountOf("PetShit"), 0);
    Release();
}

// A finger holds a pet by its middle, and goes right to where it wants to have it.
TEST_F(PetRoom, ThingsGoWhereAFingerLetsThemGo) {
    AddGround();
    SandboxObject &seesaw = Make("Seesaw", {0, 0.4f}), &shaker = Make("Shaker", {8, 0.5f}),
                  &hook = Make("TowelHook", {-6, 8}), &pet = MakePet("Dog001", IPet::Adult, {-5, 1}),
                  &towel = Make("PinkTowel", {-8, 1}), &bowl = Make("PetFood/Bowl", {-3, 0.6f}),
                  &can = Make("PetFood/FishCan", {4, 1});
    struct Way {
        SandboxObject &thing, &holder;
        const char* slot;
    };
    for (const Way& way : {Way{pet, seesaw, "LeftSlot"}, Way{pet, shaker, "Top"},
                           Way{towel, hook, "HangContainer"}, Way{can, bowl, "Container"}}) {
        const SandboxSlot* slot = way.holder.FindSlot(way.slot);
        Carry(At(way.thing) + Vec2(0, 0.6f), world->object().ToLocal(slot->object().worldPosition()));
        Wait(1);
        EXPECT_EQ(way.thing.belongSlot.get(), slot) << way.slot;
    }
}

TEST_F(PetRoom, TheShakerRestsWhenItsRiderHasLeft) {
    SandboxObject &shaker = Make("Shaker", {0, 1}),
                  &rider = *SandboxObjectManager::CreateObject("Contents/Common/Prefabs/Npc/Npc002.prefab",
                                                               &world->object());
    for (int i = 0; i < 300 && !rider.person()->isReady(); i++) RunFrame();
    const SceneObject& seat = shaker.FindSlot("Seat")->object();
    PutInto(shaker, "Seat", rider, "Sandbox.SandboxBehaviourSit");
    const float before = seat.worldPosition().x;
    Wait(0.3);
    EXPECT_NE(seat.worldPosition().x, before);
    rider.currentBehaviour->EndAndLand({5, 1});
    Wait(0.5);
    const float after = seat.worldPosition().x;
    Wait(0.3);
    EXPECT_EQ(seat.worldPosition().x, after);
}

TEST_F(PetRoom, TheSeesawTipsToTheHeavierSide) {
    SandboxObject &seesaw = Make("Seesaw", {0, 1}), &cow = MakePet("Cow", IPet::Adult, {5, 1}),
                  &egg = MakePet("Dog001", IPet::Egg, {-5, 1});
    const SceneObject& board = seesaw.object().NeedPath("Main/Board");
    PutInto(seesaw, "LeftSlot", egg);
    Wait(0.6);
    EXPECT_NEAR(board.localRotation(), 15, 0.1);
    PutInto(seesaw, "RightSlot", cow);
    Wait(0.6);
    EXPECT_NEAR(board.localRotation(), -15, 0.1);
    EXPECT_NEAR(cow.object().worldRotation(), 0, 0.1);
    SandboxBehaviour* stands = cow.currentBehaviour.get();
    stands->receiver().RemoveObject(cow, &world->object());
    stands->End();
    Wait(0.6);
    EXPECT_NEAR(board.localRotation(), 15, 0.1);
}

TEST_F(PetRoom, TheSlideEndsOnTheFloorAndCanBeUsedAgain) {
    AddGround(1.4f);
    SandboxObject &slide = Make("Slide", {0, 1}), &pet = MakePet("Dog001", IPet::Child, {5, 1});
    for (int ride = 0; ride < 2; ride++) {
        pet.object().worldPosition(Vec2(slide.object().worldPosition()) + Vec2(0, 3));
        PutInto(slide, "Chute", pet);
        const float top = At(pet).y;
        Wait(0.5);
        EXPECT_LT(At(pet).y, top);
        EXPECT_TRUE(pet.object().FindChild("NpcSlider"));
        Wait(2);
        EXPECT_LT(At(pet).x, -2);
        EXPECT_FALSE(pet.object().FindChild("NpcSlider"));
        ASSERT_TRUE(pet.belongSlot);
        EXPECT_EQ(pet.belongSlot->object().name(), "Ground");
        EXPECT_EQ(pet.object().parent(), &world->object());
    }
}

TEST_F(PetRoom, WhoStandsOnTheSlidesTowerOrTheFishTanksLidStaysThere) {
    SandboxObject &slide = Make("Slide", {0, 1}), &tank = Make("FishTank", {8, 1}),
                  &pet = MakePet("Dog001", IPet::Child, {5, 1});
    for (SandboxObject* furniture : {&slide, &tank}) {
        PutInto(*furniture, "Top", pet);
        Wait(0.5);
        const Vec2 place = At(pet);
        Wait(1);
        EXPECT_EQ(At(pet), place);
        EXPECT_EQ(pet.belongSlot, furniture->FindSlot("Top"));
    }
}

TEST_F(PetRoom, AnEggThatHatchesOnThePodiumDances) {
    SandboxObject &podium = Make("Podium", {0, 1}), &pet = MakePet("Unicorn", IPet::Egg, {5, 1});
    PutInto(podium, "Top", pet);
    for (int tap = 0; tap < 4; tap++) {
        pet.mainSlot()->onClick()();
        Wait(1.7);
    }
    EXPECT_EQ(pet.Need<PetBase>().petGrade(), IPet::Child);
    EXPECT_FALSE(pet.mainSlot()->object().Need<Collider>().enabled());
    Wait(1.7);
    EXPECT_EQ(pet.Need<PetState>().PetCurrentState(), PetState::Dance);
    EXPECT_TRUE(pet.mainSlot()->object().Need<Collider>().enabled());
}
