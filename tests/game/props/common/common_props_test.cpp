// Small parts that many props share.
#include "game/props/common/custom_action_bed.h"
#include "game/props/common/custom_action_food_fall.h"
#include "game/props/common/custom_action_lid_box.h"
#include "game/props/common/custom_action_slots_mutex.h"
#include "game/props/common/custom_action_towel.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sandbox_behaviour_contact.h"
#include "game/sandbox/behaviours/sandbox_behaviour_place.h"
#include "game/sandbox/behaviours/sandbox_behaviour_sit.h"
#include "game/sandbox/behaviours/sandbox_behaviour_sleep.h"
#include "game/sandbox/objects/sandbox_object_maskable.h"
#include "tests/game/sandbox/behaviours/ear.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;

namespace {

// A bin that holds what it is given.
struct Holds final : Component, ICustomActionContact {
    void StartCustomActionContact(SandboxSlot&, SandboxObject& giver, SandboxBehaviour&) override {
        Landing::TakeOut(giver);
    }
};
COMPONENT(Holds, "Test.Holds");

struct CommonProps : PlayRoom {
    using Tag = SandboxSlot::SlotTag;

    static SandboxSlot& AddPlace(SandboxObject& owner, const char* name, Tag tag, float x = 0) {
        return AddSlot(owner, name, {x, 1}, {1, 1}, tag);
    }
    template <class T>
    static T& Start(SandboxSlot& slot, SandboxObject& thing) {
        T& behaviour = *Ref<T>(SandboxBehaviourManager::GetBehaviour<T>(slot, thing));
        behaviour.Start();
        Wait(0.5);
        return behaviour;
    }
    // Takes it away, as fingers do.
    void Stop(SandboxBehaviour& behaviour) const {
        behaviour.receiver().RemoveObject(behaviour.giver(), &world->object());
        behaviour.End();
    }
    static SceneObject& AddChild(SceneObject& parent, const char* name) {
        return *SceneObject::Create(name, &parent);
    }
};

}  // namespace

TEST_F(CommonProps, BedsPutToSleepWhatIsPlacedOnThem) {
    SandboxObject &bed = Put("Bed", {0, 0}), &mum = Put("Mum", {3, 0}), &dad = Put("Dad", {3, 0}),
                  &cat = Put("Cat", {3, 0});
    auto& action = *bed.object().Add<CustomActionBed>();
    action.maskInteraction = MaskMode::Inside;
    mum.configs.sleep.isGiver = dad.configs.sleep.isGiver = true;
    auto& mumSleeps = Start<SandboxBehaviourSleep>(AddPlace(bed, "Left", Tag::Bed), mum);
    Start<SandboxBehaviourSleep>(AddPlace(bed, "Right", Tag::Bed, 1), dad);
    Ear::Heard(cat);
    auto& catLies = Start<SandboxBehaviourPlace>(AddPlace(bed, "Foot", Tag::Platform, 2), cat);
    EXPECT_EQ(action.SleepCount(), 2);
    EXPECT_EQ(SandboxObjectMaskable::GetMaskable(mum).maskInteraction(), MaskMode::Inside);
    Stop(mumSleeps);
    Stop(catLies);
    EXPECT_EQ(action.SleepCount(), 1);
    EXPECT_EQ(Ear::Heard(cat), "StartSleep EndSleep");
}

TEST_F(CommonProps, BoxesTakeThingsOnlyWhileTheyAreOpen) {
    SandboxObject& box = Put("Box", {0, 0});
    SandboxSlot& inside = AddPlace(box, "Inside", Tag::Platform);
    auto& lid = *AddChild(box.object(), "Lid").Add<SwitchActiveChild>();
    AddChild(lid.object(), "Closed");
    AddChild(lid.object(), "Open");
    auto& action = *box.object().Add<CustomActionLidBox>();
    action.containerSlot = inside;
    action.switcher = lid;
    RunFrame();
    EXPECT_FALSE(inside.object().active());
    lid.Switch();
    EXPECT_TRUE(inside.object().active());
    lid.Switch();
    EXPECT_FALSE(inside.object().active());
}

TEST_F(CommonProps, OnePlaceOfSeveralCanBeUsed) {
    SandboxObject &sofa = Put("Sofa", {0, 0}), &cat = Put("Cat", {3, 0});
    SandboxSlot &left = AddPlace(sofa, "Left", Tag::Seat), &middle = AddPlace(sofa, "Middle", Tag::Seat, 1),
                &right = AddPlace(sofa, "Right", Tag::Platform, 2);
    sofa.object().Add<CustomActionSlotsMutex>()->slots = {left, middle, right};
    const auto open = [&] {
        return std::vector{left.object().active(), middle.object().active(), right.object().active()};
    };
    cat.configs.sit.isGiver = true;
    auto& sits = Start<SandboxBehaviourSit>(middle, cat);
    EXPECT_EQ(open(), (std::vector{false, true, false}));
    Stop(sits);
    EXPECT_EQ(open(), (std::vector{true, true, true}));
    // As on the day after somebody sat there.
    sits.DeserializeStart();
    EXPECT_EQ(open(), (std::vector{false, true, false}));
    Stop(sits);
    Stop(Start<SandboxBehaviourPlace>(right, cat));
    EXPECT_EQ(open(), (std::vector{true, true, true}));

    // One that was only near changes nothing.
    Start<SandboxBehaviourSit>(left, cat);
    left.RemoveObject(cat, &world->object());
    sits.Enter();
    sits.End();
    EXPECT_EQ(open(), (std::vector{true, false, false}));
}

TEST_F(CommonProps, TowelsRememberHowTheyLie) {
    SandboxObject& towel = Put("Towel", {0, 0});
    auto& action = *towel.object().Add<CustomActionTowel>();
    action.hangRt = AddChild(towel.object(), "Hang");
    action.dragRt = AddChild(towel.object(), "Drag");
    action.foldRt = AddChild(towel.object(), "Fold");
    action.foldRt->Add<BoxCollider>()->size({2, 0.5f});
    const auto isFolded = [&] { return action.foldRt->active() && !action.hangRt->active(); };

    action.UpdateTowel(CustomActionTowel::Hang);
    EXPECT_FALSE(isFolded());
    towel.Serialize();
    Carry({0, 0.5f}, {3, 2});
    EXPECT_TRUE(isFolded());
    EXPECT_EQ(towel.initialMainSlotRect(), Vec2(2, 0.5f));
    towel.Deserialize();
    EXPECT_FALSE(isFolded());
    towel.objectSerializeInfo().ExtraDatas.clear();
    towel.Deserialize();
    EXPECT_TRUE(isFolded());
}

TEST_F(CommonProps, FoodFallsOnFromWhatItTouches) {
    SandboxObject &soap = Put("Soap", {0, 0}), &apple = Put("Apple", {0, 3});
    apple.object().Add<CustomActionFoodFall>();
    SandboxSlot& contact = AddContact(soap, {0, 3}, {1, 1});
    auto& touches = Start<SandBoxBehaviorContact>(contact, apple);
    EXPECT_EQ(touches.status(), BehaviourStatus::Ended);
    Wait(0.5);
    EXPECT_NEAR(apple.localPosition().y, 0.5f, 0.01f);
}

TEST_F(CommonProps, WhatABinTakesOverGoesNowhereElse) {
    SandboxObject &bin = Put("Bin", {0, 3}, {.isFurniture = true}), &apple = Put("Apple", {3, 0}),
                  &soap = Put("Soap", {4, 0});
    bin.object().Add<Holds>();
    apple.object().Add<CustomActionFoodFall>();
    SandboxSlot& mouth = AddContact(bin, {0, 0}, {2, 2});
    for (const bool hasGround : {false, true}) {
        if (hasGround) AddGround();
        for (SandboxObject* thing : {&apple, &soap}) {
            thing->localPosition({0, 3});
            Start<SandBoxBehaviorContact>(mouth, *thing);
            Wait(1);
            EXPECT_NEAR(At(*thing).y, 3, 0.01f) << thing->Describe();
            EXPECT_FALSE(thing->belongSlot);
            EXPECT_EQ(thing->currentBehaviour->status(), BehaviourStatus::Ended);
        }
    }
}
