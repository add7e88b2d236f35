/*
 * Drives a grown-up through holding, sitting, being dragged, sleeping and eating, and reads the
 * outcome from animator parameters and scene objects. The helpers take a behaviour from the
 * manager and call its steps by hand: Enter when a thing comes near, Start when it settles, End
 * when it leaves. The order matters, because several behaviours can be entered for the same person
 * at once and just the started one may move her. Timed effects are checked by letting frames pass
 * in between.
 */
#include "game/characters/people/custom_action_adult.h"

#include <cstdlib>

#include "game/characters/face/anim_state_enum.h"
#include "game/characters/face/animator_deployer.h"
#include "game/characters/face/animator_hash_ids.h"
#include "game/characters/people/deployers_generator.h"
#include "game/characters/people/npc_manager.h"
#include "game/props/common/custom_action_bed.h"
#include "game/sandbox/behaviours/sandbox_behaviour_feed.h"
#include "game/sandbox/behaviours/sandbox_behaviour_hold.h"
#include "game/sandbox/behaviours/sandbox_behaviour_sit.h"
#include "game/sandbox/behaviours/sandbox_behaviour_sleep.h"
#include "game/sandbox/objects/interfaces.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;
using namespace game::Characters::AnimatorHashIDs;
namespace AnimStateEnum = game::Characters::AnimStateEnum;

namespace {

struct CustomActionAdultTest : PlayRoom {
    CustomActionAdultTest() {
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        mum =
            SandboxObjectManager::CreateObject("Contents/Common/Prefabs/Npc/Npc002.prefab", &world->object());
        mum->localPosition({0, 1});
        // A person takes several frames to get ready. The limit of 300 keeps a failed load from
        // hanging the test.
        for (int i = 0; i < 300 && !mum->person()->isReady(); i++) RunFrame();
        animator = mum->mainSlot()->object().Get<Animator>();
    }

    using Tag = SandboxSlot::SlotTag;

    template <class T>
    static T& Start(SandboxSlot& slot, SandboxObject& thing) {
        T& behaviour = *Ref<T>(SandboxBehaviourManager::GetBehaviour<T>(slot, thing));
        behaviour.Enter();
        behaviour.Start();
        return behaviour;
    }
    // The slot gives up the object first, so the behaviour ends with its receiver already empty.
    void TakeAway(SandboxBehaviour& from) const {
        from.receiver().RemoveObject(from.giver(), &world->object());
        from.End();
    }
    // The part must exist. A part that is on below a parent that is off counts as not shown.
    bool Shows(const char* part) const { return mum->object().FindBelow(part)->activeInScene(); }

    SandboxObject* mum;
    Animator* animator;
};

}  // namespace

TEST_F(CustomActionAdultTest, MovesAsItIsCarriedSeatedAndGivenThings) {
    SandboxObject &ball = Put("Ball", {5, 0}), &chair = Put("Chair", {-5, 0}, {.isFurniture = true});
    auto& held = Start<SandboxBehaviourHold>(*mum->FindSlot("HandL"), ball);
    EXPECT_TRUE(animator->GetBool(handLTakingBool));
    EXPECT_FALSE(animator->GetBool(handRTakingBool));
    TakeAway(held);
    EXPECT_FALSE(animator->GetBool(handLTakingBool));

    auto& sits = Start<SandboxBehaviourSit>(AddSlot(chair, "Seat", {0, 1}, {1, 1}, Tag::Seat), *mum);
    EXPECT_TRUE(animator->GetBool(sittingBool));
    TakeAway(sits);
    EXPECT_FALSE(animator->GetBool(sittingBool));

    // Sitting has moved her, and the press at {0, 3} has to land on her body, two units above her
    // feet.
    mum->localPosition({0, 1});
    Press({0, 3});
    Move({1, 4});
    EXPECT_EQ(animator->GetInt(bodyInt), AnimStateEnum::Drag);
    Release();
    EXPECT_NE(animator->GetInt(bodyInt), AnimStateEnum::Drag);
}

// Two fingers bring something to one hand, and two seats stand side by side.
TEST_F(CustomActionAdultTest, IsNotMovedByWhatWasOnlyNear) {
    SandboxObject &ball = Put("Ball", {5, 0}), &cup = Put("Cup", {6, 0}),
                  &sofa = Put("Sofa", {-5, 0}, {.isFurniture = true});
    SandboxSlot& hand = *mum->FindSlot("HandL");
    auto& near = *SandboxBehaviourManager::GetBehaviour<SandboxBehaviourHold>(hand, cup);
    // The cup is entered but not started. Its End must leave alone the parameter that the ball has
    // set, or the hand would open with the ball still in it.
    near.Enter();
    Start<SandboxBehaviourHold>(hand, ball);
    near.End();
    EXPECT_TRUE(animator->GetBool(handLTakingBool));

    auto& left = *SandboxBehaviourManager::GetBehaviour<SandboxBehaviourSit>(
        AddSlot(sofa, "Left", {-1, 1}, {3, 1}, Tag::Seat), *mum);
    auto& right = *SandboxBehaviourManager::GetBehaviour<SandboxBehaviourSit>(
        AddSlot(sofa, "Right", {1, 1}, {3, 1}, Tag::Seat), *mum);
    // Both seats are entered, and the one not taken ends before the other starts. That End must
    // not spoil the sitting that follows.
    left.Enter();
    right.Enter();
    right.End();
    left.Start();
    EXPECT_TRUE(animator->GetBool(sittingBool));
}

TEST_F(CustomActionAdultTest, SleepsUnderTheQuiltWithEmptyHands) {
    SandboxObject &ball = Put("Ball", {5, 0}), &bed = Put("Bed", {-5, 0}, {.isFurniture = true}),
                  &basket = Put("PetBed", {-9, 0}, {.isFurniture = true});
    SceneObject* quilts = SceneObject::Create("Quilts", &bed.object());
    SceneObject &quilt = *SceneObject::Create("Quilt", quilts),
                &folded = *SceneObject::Create("QuiltFold", quilts);
    // The bed begins made, with the flat quilt on and the folded one off; sleeping swaps the two
    // and getting up swaps them back.
    folded.active(false);
    bed.object().Add<CustomActionBed>()->QuiltRoot = quilts;
    SandboxSlot &pillow = AddSlot(bed, "Bed", {0, 1}, {1, 1}, Tag::Bed),
                &cushion = AddSlot(basket, "Bed", {0, 1}, {1, 1}, Tag::Bed);
    const auto* face =
        mum->mainSlot()->object().Get<game::Characters::DeployersGenerator>()->animatorDeployer();

    Start<SandboxBehaviourHold>(*mum->FindSlot("HandR"), ball);
    Wait(0.3);
    auto& sleeps = Start<SandboxBehaviourSleep>(pillow, *mum);
    Wait(1);
    EXPECT_TRUE(face->isSleeping());
    EXPECT_TRUE(Shows("NpcSleep"));
    EXPECT_TRUE(folded.active());
    EXPECT_FALSE(quilt.active());
    EXPECT_FALSE(ball.belongSlot);
    // The ball comes to rest at 0.5, so it really fell from the hand and was not merely struck
    // from the slot.
    EXPECT_NEAR(ball.localPosition().y, 0.5f, 0.01f);

    // Also with another body, the head lies on the pillow.
    mum->mainSlot()->object().Get<game::Characters::NpcManager>()->sc.ChangeAdult(false, true);
    // The offset is read after the change. This holds if the change both replaces the offset in
    // the configs and moves the sleeper to it within her slot.
    EXPECT_EQ(mum->localPosition(), mum->configs.sleep.sleepOffset);

    TakeAway(sleeps);
    EXPECT_FALSE(Shows("NpcSleep"));
    EXPECT_FALSE(folded.active());
    EXPECT_TRUE(quilt.active());

    // This bed has another name and no CustomActionBed, and sleeping in it must work without a
    // quilt to show.
    Start<SandboxBehaviourSleep>(cushion, *mum);
    EXPECT_FALSE(Shows("NpcSleep")) << "that is the cat's";
}

TEST_F(CustomActionAdultTest, EatsWhatItGetsAndThenItIsGone) {
    // Returns a Ref, which turns false once the object is destroyed; a plain reference could not
    // be asked about that.
    const auto food = [&] {
        SandboxObject& made = Put("Cake", {5, 0});
        made.configs.feed.isGiver = made.configs.feed.manEat = true;
        return Ref<SandboxObject>(made);
    };
    SandboxSlot& mouth = *mum->FindSlot("AdultMouth");
    const Ref<SandboxObject> cake = food();
    Start<SandBoxBehaviorFeed>(mouth, *cake);
    // Eating hides the cake and frees the mouth at once, but the object lives on for a little over
    // 3 seconds: it is there after 3 and gone by 3.3.
    EXPECT_FALSE(cake->object().active());
    EXPECT_EQ(mouth.objectCount(), 0);
    Wait(3);
    EXPECT_TRUE(cake);
    Wait(0.3);
    EXPECT_FALSE(cake);

    // Who sleeps wants nothing.
    SandboxObject& bed = Put("Bed", {-5, 0}, {.isFurniture = true});
    Start<SandboxBehaviourSleep>(AddSlot(bed, "Bed", {0, 1}, {1, 1}, Tag::Bed), *mum);
    Wait(0.5);
    const Ref<SandboxObject> bun = food();
    Start<SandBoxBehaviorFeed>(mouth, *bun);
    // Four seconds are more than a meal takes, so a bun that had been eaten would be gone by now.
    Wait(4);
    ASSERT_TRUE(bun);
    EXPECT_TRUE(bun->object().active());
}
