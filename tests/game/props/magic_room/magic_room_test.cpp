// The things of the magic room that fly, open and sing.
#include "engine/animation/animator.h"
#include "game/characters/face/animator_hash_ids.h"
#include "game/props/magic_room/broom_custom_action.h"
#include "game/sandbox/objects/interfaces.h"
#include "tests/game/props/pets/pet_fixture.h"

using namespace game::Sandbox;

namespace {

class MagicRoom : public PetFixture {
 protected:
    SandboxObject& MakePerson(const char* name, Vec2 place) const {
        SandboxObject& person = Make(fmt::format("Contents/Common/Prefabs/Npc/{}", name), place);
        for (int i = 0; i < 300 && !person.person()->isReady(); i++) RunFrame();
        return person;
    }
    SandboxObject& MakeMagic(const char* name, Vec2 place) const {
        return Make(fmt::format("Contents/P007Magic/Prefabs/{}", name), place);
    }
    // A finger takes it away.
    void TakeAway(SandboxObject& thing) const {
        const Ref<SandboxBehaviour> was = thing.currentBehaviour;
        thing.belongSlot->RemoveObject(thing, &world->object());
        was->End();
    }
};

}  // namespace

TEST_F(MagicRoom, TheBroomHoversWhileItIsRiddenOrAfterATap) {
    SandboxObject& broom = MakeMagic("Object/Broom", {0, 1});
    SandboxObject &mum = MakePerson("Npc002", {-6, 1}), &fox = MakePet("Fox", IPet::Child, {6, 1});
    const auto& flight = broom.Need<BroomCustomAction>();
    const SceneObject& trail = *flight.dragParticleRoot;

    broom.mainSlot()->onClick()();
    Wait(0.5);
    EXPECT_TRUE(flight.isBobbing() && trail.active());
    EXPECT_GT(flight.aniTrans->localPosition().y, 0.1f);
    broom.mainSlot()->onClick()();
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
    broom.mainSlot()->onClick()();
    EXPECT_FALSE(flight.isBobbing());
    TakeAway(broom);
    broom.mainSlot()->onClick()();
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
