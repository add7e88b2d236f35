#include "game/sandbox/behaviours/sandbox_behaviour.h"

#include <functional>

#include "game/props/common/custom_action_food_fall.h"
#include "game/sandbox/behaviours/sandbox_behaviour_contact.h"
#include "game/sandbox/behaviours/sandbox_behaviour_hold.h"
#include "game/sandbox/objects/sandbox_object_maskable.h"
#include "tests/game/sandbox/behaviours/ear.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;

namespace {

struct SandboxBehaviourTest : PlayRoom {
    SandboxBehaviourTest() : mum(Put("Mum", {0, 0})), cup(Put("Cup", {5, 0})) { Ear::Heard(mum); }

    SandboxSlot& AddHand() const { return AddSlot(mum, "HandL", {0, 1}, {1, 1}, SandboxSlot::SlotTag::Hand); }

    SandboxObject &mum, &cup;
};

}  // namespace

TEST_F(SandboxBehaviourTest, EndsBeforeItBeginsAnewAndKnowsWhetherItHadBegun) {
    using enum BehaviourStatus;
    auto& held = *SandboxBehaviourManager::GetBehaviour<SandboxBehaviourHold>(AddHand(), cup);
    int ended = 0;
    const std::function<void()> enter = [&] { held.Enter(); }, end = [&] { held.End(); },
                                start = [&] { held.Start(nullptr, [&] { ended++; }); };
    const struct {
        std::function<void()> step;
        BehaviourStatus status, last;
        const char* heard;
    } steps[] = {
        {enter, Entered, Ended, "EnterHold"},
        {enter, Entered, Ended, "EnterHold"},
        {end, Ended, Entered, "EndHold"},
        {start, Started, Ended, "StartHold"},
        {start, Started, Ended, "EndHold StartHold"},
        {enter, Entered, Ended, "EndHold EnterHold"},
        {start, Started, Entered, "StartHold"},
        {end, Ended, Started, "EndHold"},
        {end, Ended, Started, "EndHold"},
    };
    for (const auto& [step, status, last, heard] : steps) {
        step();
        EXPECT_EQ(held.status(), status) << heard;
        EXPECT_EQ(held.lastStatus(), last) << heard;
        EXPECT_EQ(Ear::Heard(mum), heard);
    }
    EXPECT_EQ(ended, 4);
}

TEST_F(SandboxBehaviourTest, ThingsRememberWhatTheyDidLast) {
    auto *left = SandboxBehaviourManager::GetBehaviour<SandboxBehaviourHold>(AddHand(), cup),
         *right = SandboxBehaviourManager::GetBehaviour<SandboxBehaviourHold>(AddHand(), cup);
    left->Start();
    left->End();
    right->Enter();
    EXPECT_EQ(cup.currentBehaviour, left) << "it is only near the other hand";
    right->Start();
    EXPECT_EQ(cup.currentBehaviour, right);
    EXPECT_EQ(cup.lastBehaviour, left);
}

TEST_F(SandboxBehaviourTest, ThereIsOneForEachSlotAndThing) {
    SandboxSlot &hand = AddHand(), &shelf = AddSlot(mum, "Shelf", {0, 1}, {1, 1});
    const auto get = [&](SandboxSlot& slot) {
        return Ref<SandboxBehaviour>(SandboxBehaviourManager::GetBehaviour<SandboxBehaviourHold>(slot, cup));
    };
    const Ref<SandboxBehaviour> held = get(hand);
    EXPECT_EQ(get(hand), held);
    EXPECT_FALSE(get(shelf));
    EXPECT_EQ(SandboxBehaviourManager::GetBehaviours(BehaviourType::Of<SandboxBehaviourHold>()).size(), 1);

    // They go with the page, and with the thing.
    SandboxBehaviourManager::Clear();
    RunFrame();
    EXPECT_FALSE(held);
    const Ref<SandboxBehaviour> next = get(hand);
    Destroy(&cup.object());
    RunFrame();
    EXPECT_FALSE(next);
}

TEST_F(SandboxBehaviourTest, WhatIsGivenToSomethingMaskedIsMasked) {
    auto& held = *SandboxBehaviourManager::GetBehaviour<SandboxBehaviourHold>(AddHand(), cup);
    SandboxObjectMaskable::GetMaskable(mum).SetMask(MaskMode::Inside, false, true);
    const auto& mask = SandboxObjectMaskable::GetMaskable(cup);
    held.Start();
    EXPECT_EQ(mask.maskInteraction(), MaskMode::Inside);
    held.End();
    EXPECT_EQ(mask.maskInteraction(), MaskMode::None);
}

TEST_F(SandboxBehaviourTest, ThingsTouchWithTheirTip) {
    SandboxSlot& pot = AddSlot(mum, "Pot", {0, 1}, {1, 1}, SandboxSlot::SlotTag::Contact);
    EXPECT_FALSE(SandboxBehaviourManager::GetBehaviour<SandBoxBehaviorContact>(pot, cup));
    cup.configs.contact.isContact = true;
    const auto& touches = *SandboxBehaviourManager::GetBehaviour<SandBoxBehaviorContact>(pot, cup);
    EXPECT_FALSE(touches.Overlap());
    SceneObject* tip = SceneObject::Create("Tip", &cup.object());
    tip->localPosition(Vec2(-5, 1));
    cup.configs.contact.contactPoint = tip;
    EXPECT_TRUE(touches.Overlap());
    tip->localPosition(Vec2(-5, 3));
    EXPECT_FALSE(touches.Overlap());
    cup.configs.contact.streamLength = 2;
    EXPECT_TRUE(touches.Overlap()) << "what it pours falls into the pot";
    pot.configs.contact.allowAllDragableObject = true;
    EXPECT_FALSE(touches.Overlap()) << "this one takes all things as they are";
}

TEST_F(SandboxBehaviourTest, FoodTouchesOnlyWhatReactsToIt) {
    SandboxObject &apple = Put("Apple", {5, 0}), &bowl = Put("Bowl", {3, 0});
    apple.configs.contact.isContact = apple.configs.feed.isGiver = bowl.configs.feed.isGiver = true;
    bowl.object().Add<CustomActionFoodFall>();
    const auto touches = [&](SandboxObject& thing) {
        SandboxSlot& contact = AddSlot(thing, "Contact", {0, 1}, {1, 1}, SandboxSlot::SlotTag::Contact);
        return SandboxBehaviourManager::GetBehaviour<SandBoxBehaviorContact>(contact, apple) != nullptr;
    };
    EXPECT_TRUE(touches(mum));
    EXPECT_FALSE(touches(bowl)) << "a mouth behind it may want the apple";
}
