/*
 * Changes people between child and grown-up and between legs and tail, and compares them with
 * people who come that way from their templates. A change of size takes effect at once and also
 * moves somebody who is sitting. A change to or from a mermaid runs over about half a second,
 * during which further requests are passed over, and it is dropped if the person is switched off.
 */
#include "game/characters/people/skeleton_change.h"

#include "engine/geometry/collider.h"
#include "engine/skeleton/skeleton_body.h"
#include "game/characters/look/npc_tf_mgr.h"
#include "game/characters/look/scaled_bone_follower.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/behaviours/sandbox_behaviour_sit.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "tests/game/characters/people_fixture.h"

using namespace game::Characters;
using namespace game::Sandbox;

class BodyChange : public PeopleFixture {
 protected:
    // All that tells a child from a grown-up.
    static std::string BodyOf(const DeployersGenerator& person) {
        const SceneObject& root = person.sandboxObject()->object();
        std::string text;
        const auto add = [&](Vec2 value) { text += fmt::format("{:.3f} {:.3f}\n", value.x, value.y); };
        for (const auto* follower : root.GetAllBelow<ScaledBoneFollower>()) {
            add(follower->tarnLocalScale);
            add(follower->tarnOffset);
        }
        for (const char* name : {"bodyPart", "otherPart", "BeChildPar"}) {
            add(root.FindBelow(name)->localScale());
            add(root.FindBelow(name)->localPosition());
        }
        const auto& box = *person.object().Get<BoxCollider>();
        const auto& configs = person.sandboxObject()->configs;
        for (const Vec2 value : {box.offset(), box.size(), configs.drag.dragOffset, configs.hold.holdOffset,
                                 configs.sit.sitOffset, configs.sleep.sleepOffset})
            add(value);
        return text;
    }
};

TEST_F(BodyChange, GivesTheBodiesThatTheTemplatesHave) {
    DeployersGenerator &child = Meet("Npc001"), &grownUp = Meet("Npc002");
    // Both are measured before either is changed, since each serves as the pattern for the other.
    const std::string small = BodyOf(child), large = BodyOf(grownUp);
    child.object().Get<NpcManager>()->sc.ChangeAdult(true, true);
    grownUp.object().Get<NpcManager>()->sc.ChangeAdult(false, true);
    EXPECT_EQ(BodyOf(child), large);
    EXPECT_EQ(BodyOf(grownUp), small);
    EXPECT_TRUE(Scenes::Find("P007_BeChild"));
    EXPECT_FALSE(Scenes::Find("P007_MagicBuling"));
    // He is grown already. Asking for the body he has brings the other effect, which had not
    // appeared after the real changes above.
    child.object().Get<NpcManager>()->sc.ChangeAdult(true, true);
    EXPECT_TRUE(Scenes::Find("P007_MagicBuling"));
}

TEST_F(BodyChange, SitsAsDeepAsWhoeverComesWithThatBody) {
    const SceneObject* stool = Resources::Load<Template>("Contents/P007Magic/Prefabs/MushroomStool")->Make();
    auto& seat = stool->NeedBelow("Seat").Need<SandboxSlot>();
    // With a seat at half size, an offset applied without regard to the seat's scale would end at
    // a different height.
    seat.localScale({0.5f, 0.5f});
    const DeployersGenerator& mum = Meet("Npc002");
    SandboxObject& person = *mum.sandboxObject();
    // Sits down anew with whatever body she has at the time, and gives one second, 60 frames, for
    // the movement to finish.
    const auto sitDown = [&] {
        SandboxBehaviourManager::GetBehaviour<SandboxBehaviourSit>(seat, person)->Start();
        Run(60);
        return person.localPosition().y;
    };
    const float before = sitDown();
    mum.object().Get<NpcManager>()->sc.ChangeAdult(false, true);
    const float changed = person.localPosition().y;
    // The height must differ clearly, or the comparison below would also pass if the change had
    // moved nobody.
    EXPECT_GT(changed, before + 0.1f);
    EXPECT_NEAR(changed, sitDown(), 0.001);
}

TEST_F(BodyChange, MakesAMermaidOnceAndKeepsHerLook) {
    const DeployersGenerator& mum = Meet("Npc002");
    mum.clothDeployer()->ChangeCloth(9, false);
    SkeletonChange& change = mum.object().Get<NpcManager>()->sc;
    const auto hasTail = [&] {
        return mum.object().Get<SkeletonBody>()->skeleton().FindSlot("st_weiy") != nullptr;
    };
    change.ChangeMermaid(false, true);
    // The second potion comes too soon.
    change.ChangeMermaid(true, true);
    EXPECT_FALSE(hasTail());
    Run(32);
    EXPECT_TRUE(hasTail());
    EXPECT_FALSE(mum.object().Get<NpcTFMgr>()->shoes->active());
    // The outfit was chosen on the old skeleton and has to be carried over to the new one.
    EXPECT_EQ(Shown(mum, "body"), "cloth009_body");
    change.ChangeMermaid(true, true);
    Run(32);
    EXPECT_FALSE(hasTail());
    EXPECT_TRUE(mum.object().Get<NpcTFMgr>()->shoes->active());
}

TEST_F(BodyChange, LeavesNothingBehindWhenItIsCutOff) {
    const DeployersGenerator& mum = Meet("Npc002");
    SkeletonChange& change = mum.object().Get<NpcManager>()->sc;
    change.ChangeMermaid(false, true);
    EXPECT_TRUE(change.isChanging());
    mum.sandboxObject()->object().active(false);
    Run(2);
    mum.sandboxObject()->object().active(true);
    // Checked before another frame runs: a change still marked as going on would block all later
    // ones.
    EXPECT_FALSE(change.isChanging());
}
