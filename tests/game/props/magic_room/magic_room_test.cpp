// The things of the magic room that fly, open and sing.
#include "engine/animation/animator.h"
#include "engine/skeleton/skeleton_body.h"
#include "game/characters/face/animator_hash_ids.h"
#include "game/props/common/sounds/audio_generator.h"
#include "game/props/magic_room/beauty_box_action_after_click_slot.h"
#include "game/props/magic_room/broom_custom_action.h"
#include "game/props/magic_room/elf_custom_action.h"
#include "game/props/magic_room/magic_carpet_action_after_click_slot.h"
#include "game/props/magic_room/magic_letter_custom_action.h"
#include "tests/game/props/magic_room/magic_room_fixture.h"

using namespace game::Sandbox;

TEST_F(MagicRoom, TheBroomHoversWhileItIsRiddenOrAfterATap) {
    SandboxObject& broom = MakeMagic("Object/Broom", {0, 1});
    SandboxObject &mum = MakePerson("Npc002", {-6, 1}), &fox = MakePet("Fox", IPet::Child, {6, 1});
    const auto& flight = broom.Need<BroomCustomAction>();
    const SceneObject& trail = *flight.dragParticleRoot;

    flight.slot->onClick()();
    Wait(0.5);
    EXPECT_TRUE(flight.isBobbing() && trail.active());
    EXPECT_GT(flight.aniTrans->localPosition().y, 0.1f);
    flight.slot->onClick()();
    Wait(1);
    EXPECT_FALSE(flight.isBobbing() || trail.active());
    EXPECT_EQ(flight.aniTrans->localPosition().y, 0);

    const Animator& body = mum.mainSlot()->object().Need<Animator>();
    PutInto(broom, "Front", mum);
    PutInto(broom, "Back", fox);
    EXPECT_TRUE(body.GetBool(game::Characters::AnimatorHashIDs::sittingBool));
    EXPECT_EQ(broom.FindSlot("Front")->localPosition().y, -1) << "grown-ups have long legs";
    EXPECT_FALSE(broom.configs.hold.canHold);
    TakeAway(mum);
    EXPECT_FALSE(body.GetBool(game::Characters::AnimatorHashIDs::sittingBool));
    EXPECT_TRUE(flight.isBobbing()) << "the fox still rides";
    TakeAway(fox);
    EXPECT_FALSE(flight.isBobbing());
    EXPECT_TRUE(broom.configs.hold.canHold);

    // In a hand it does nothing.
    PutInto(mum, "HandL", broom, "Sandbox.SandboxBehaviourHold");
    flight.slot->onClick()();
    EXPECT_FALSE(flight.isBobbing());
    EXPECT_FALSE(broom.FindSlot("Front")->Interactive()) << "nobody sits on an upright broom";
    TakeAway(broom);
    EXPECT_TRUE(broom.FindSlot("Front")->Interactive());
    flight.slot->onClick()();
    EXPECT_TRUE(flight.isBobbing());
}

TEST_F(MagicRoom, TheStandThrowsRidersOffTheBroom) {
    AddGround();
    SandboxObject &stand = MakeMagic("BroomStand", {5, 2}), &broom = MakeMagic("Object/Broom", {0, 1});
    SandboxObject& fox = MakePet("Fox", IPet::Child, {-6, 1});
    PutInto(broom, "Front", fox);
    PutInto(stand, "Container", broom);
    Wait(1);
    EXPECT_FALSE(fox.LiesIn(broom));
    EXPECT_LT(At(fox).y, 2) << "it stands on the floor";
    EXPECT_FALSE(broom.Need<BroomCustomAction>().isBobbing());
    EXPECT_FALSE(broom.Interactive());
    TakeAway(broom);
    EXPECT_TRUE(broom.Interactive());
}

TEST_F(MagicRoom, TheCarpetFliesAfterATapOrWithPassengers) {
    SandboxObject& carpet = MakeMagic("MagicCarpet", {0, 1});
    SandboxObject &mum = MakePerson("Npc002", {-6, 1}), &dad = MakePerson("Npc003", {6, 1});
    const auto& flight = carpet.Need<MagicCarpetActionAfterClickSlot>();
    flight.slot->onClick()();
    EXPECT_TRUE(flight.isBobbing());
    flight.slot->onClick()();
    EXPECT_FALSE(flight.isBobbing());
    EXPECT_EQ(flight.switchActiveChild->currentIndex, 1);

    PutInto(carpet, "Top", mum);
    PutInto(carpet, "Top", dad);
    EXPECT_EQ(flight.switchActiveChild->currentIndex, 2) << "it takes off once";
    TakeAway(mum);
    EXPECT_TRUE(flight.isBobbing());
    TakeAway(dad);
    EXPECT_FALSE(flight.isBobbing());
}

TEST_F(MagicRoom, OnlyItsKeyOpensTheBeautyBox) {
    AddGround();
    SandboxObject& thing = MakeMagic("P007Box", {0, 1.5f});
    SandboxObject& key = Make("Contents/Common/Prefabs/Toys/BeautyBoxKey", {5, 0.5f});
    const auto& box = thing.Need<BeautyBoxActionAfterClickSlot>();
    Tap(At(thing) + Vec2(0, 1));
    Wait(0.08);
    EXPECT_GT(thing.localEulerAngles(), 0);
    Wait(1);
    EXPECT_EQ(thing.localEulerAngles(), 0);
    EXPECT_FALSE(box.isOpen());

    Carry(At(key) + Vec2(0, 0.5f), At(thing) + Vec2(0, 1.5f));
    Wait(1);
    EXPECT_TRUE(box.isOpen());
    EXPECT_LT(At(key).y, 2) << "it has come down again";
    box.slot->onClick()();
    EXPECT_FALSE(box.isOpen());
}

TEST_F(MagicRoom, TheElfFliesUpWhereverItIsPutDown) {
    AddGround();
    SandboxObject& elf = MakeMagic("Object/Elf", {0, 1});
    const float top = elf.Need<ElfCustomAction>().endPosY;
    const auto height = [&] { return elf.object().worldPosition().y; };
    Wait(4);
    EXPECT_FLOAT_EQ(height(), top);
    Carry(At(elf) + Vec2(0, 1.2f), {5, 2.5f});
    Wait(1);
    EXPECT_LT(height(), top);
    Press(At(elf) + Vec2(0, 1.2f));
    Wait(0.5);
    const float caught = height();
    Wait(2);
    EXPECT_NEAR(height(), caught, 0.1f) << "the finger has it";
    Release();
    Wait(4);
    EXPECT_FLOAT_EQ(height(), top);
}

TEST_F(MagicRoom, LetterAndPaperShowSomethingNewEachTime) {
    SandboxObject &letter = MakeMagic("MagicLetter", {0, 1}), &paper = MakeMagic("PaperTxt", {6, 4});
    auto& pages = letter.Need<MagicLetterCustomAction>();
    std::vector<Ref<Sprite>> seen;
    for (int i = 0; i < 7; i++) {
        pages.ChangeLetterSprite(true);
        seen.push_back(pages.OpenSR->sprite);
        pages.ChangeLetterSprite(false);
    }
    EXPECT_NE(seen[0], seen[1]);
    EXPECT_EQ(seen[0], seen[6]) << "after the last one comes the first";

    std::string texts;
    for (int i = 0; i < 8; i++) {
        paper.mainSlot()->onClick()();
        Wait(2);
        if (i % 2 == 0) texts += paper.object().NeedBelow<SkeletonBody>().skin();
    }
    EXPECT_EQ(texts, "01020301");
}

TEST_F(MagicRoom, ALetterThatWasLeftOpenIsHeardOnceWhenTheRoomHasCome) {
    game::AudioManager::instance()->sceneLoadedNCanPlaySound = false;
    auto& sounds = MakeMagic("MagicLetter", {0, 1}).object().NeedBelow<game::AudioGenerator>();
    int heard = 0;
    sounds.childrenKeys[1].AudioActions[0].Add(&sounds, [&] { heard++; });
    // Restoring its look shows it more than once.
    SceneObject &closed = *sounds.object().child(0), &open = *sounds.object().child(1);
    closed.active(false);
    open.active(true);
    open.active(false);
    open.active(true);
    Wait(0.2);
    EXPECT_EQ(heard, 0);
    game::AudioManager::instance()->sceneLoadedNCanPlaySound = true;
    Wait(0.2);
    EXPECT_EQ(heard, 1);
}
