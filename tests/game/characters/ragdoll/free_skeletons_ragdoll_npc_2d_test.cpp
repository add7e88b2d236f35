/*
 * Carries a person about and checks that both arms swing freely while he is held and go back to
 * rest afterwards. The swing is measured as the sideways distance between hand and shoulder, first
 * hanging still and then in motion. Rest means that the ragdolls are off, the arm constraints have
 * no weight and nothing is left below the pivot. The last test uses those same constraints the
 * other way, to make the arms reach.
 */
#include "game/characters/ragdoll/free_skeletons_ragdoll_npc_2d.h"

#include <cstdlib>

#include "engine/animation/animator.h"
#include "game/characters/face/animator_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/sandbox/objects/interfaces.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Characters;
using namespace game::Sandbox;

struct SwingingArms : PlayRoom {
    SwingingArms() {
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        AddGround();
        dad =
            SandboxObjectManager::CreateObject("Contents/Common/Prefabs/Npc/Npc001.prefab", &world->object());
        dad->localPosition({0, 1});
        // The bones and ragdolls are looked up on a person who is ready; the 30 frames after that
        // let him settle on the ground.
        for (int i = 0; i < 300 && !dad->person()->isReady(); i++) RunFrame();
        Frames(30);
    }

    SceneObject& Main() const { return DeployersGenerator::Of(*dad)->object(); }
    Skeleton& Bones() const { return Main().Get<SkeletonBody>()->skeleton(); }
    // How far a hand is to the right of its shoulder.
    float Reach(const char* arm, const char* hand) const {
        return Bones().FindBone(hand)->worldPosition().x - Bones().FindBone(arm)->worldPosition().x;
    }
    // There is one ragdoll for each arm, and both must be active. The count is checked first, so
    // the indexes are good.
    bool AreSwinging() const {
        const auto arms = Main().GetAll<FreeSkeletonsRagdollNpc2D>();
        return arms.size() == 2 && arms[0]->IsActive() && arms[1]->IsActive();
    }
    void ExpectRest() const {
        EXPECT_FALSE(AreSwinging());
        // A mix of 0 means the constraint has no say and the animation alone moves the arm.
        for (const char* name : {"ikL", "ikR"}) EXPECT_EQ(Bones().FindIk(name)->mix, 0) << name;
        EXPECT_EQ(Main().FindChild("RagdollPivot")->childCount(), 0);
    }
    void PickUp() const {
        Press(At(*dad) + Vec2(0, 1.5f));
        Move({0, 6});
        Wait(1);
    }
    // Sideways, in half a second.
    void CarryTo(float x) const {
        const float from = At(*dad).x;
        for (int i = 1; i <= 30; i++) {
            // Moves in 30 equal steps: from 0 to 7, step 15 is at 3.5. A single jump would fling
            // the arms instead of letting them trail.
            Move({from + (x - from) * i / 30, 6}, 1);
            // No shoulder leaves its body.
            for (const char* arm : {"armL", "armR"})
                EXPECT_NEAR(std::abs(Bones().FindBone(arm)->position.x), 0.53f, 0.01f) << arm << " " << i;
        }
    }

    SandboxObject* dad;
};

TEST_F(SwingingArms, TrailBehindAndComeToRest) {
    PickUp();
    ASSERT_TRUE(AreSwinging());
    // Taken while he hangs still, as the measure for the swing.
    const float left = Reach("armL", "handL"), right = Reach("armR", "handR");
    CarryTo(7);
    // Going right leaves the hand behind on the left, so the distance shrinks; going left makes it
    // grow.
    EXPECT_LT(Reach("armL", "handL"), left - 0.1f);
    CarryTo(-7);
    EXPECT_GT(Reach("armR", "handR"), right + 0.1f);

    Release();
    Wait(3);
    ExpectRest();
}

TEST_F(SwingingArms, RestAtOnceInSleep) {
    PickUp();
    ASSERT_TRUE(AreSwinging());
    DeployersGenerator::Of(*dad)->animatorDeployer()->StartSleeping();
    // Two frames are far too few for a swing to die down, so sleep must end it outright.
    Frames(2);
    ExpectRest();
}

TEST_F(SwingingArms, ReachForTheirAimsWhenTheyAreTold) {
    AnimatorDeployer& person = *DeployersGenerator::Of(*dad)->animatorDeployer();
    // After 0.4 of the 0.5 seconds the arms have not begun to reach; four seconds later both
    // constraints have full weight.
    person.IKFall(0.5f);
    Wait(0.4);
    EXPECT_EQ(Bones().FindIk("ikL")->mix, 0);
    Wait(4);
    EXPECT_EQ(Bones().FindIk("ikL")->mix, 1);
    EXPECT_EQ(Bones().FindIk("ikR")->mix, 1);
    person.IKRevert(0);
    Wait(2);
    ExpectRest();
}
