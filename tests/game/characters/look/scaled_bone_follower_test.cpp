/*
 * Puts a follower on one object and checks that it sits at a named bone of another object's
 * skeleton, with its own scale and offset applied. The same follower is then run with a mirrored
 * skeleton and with a bone name that nothing bears.
 */
#include "game/characters/look/scaled_bone_follower.h"

#include "engine/base/log.h"
#include "engine/skeleton/skeleton_body.h"
#include "tests/game/characters/people_fixture.h"

using namespace game::Characters;

TEST_F(PeopleFixture, BoneFollowersKeepToSkeletonsOfAnySize) {
    SceneObject& object = *SceneObject::Create("Somebody");
    object.localPosition(Vec2(5, 1));
    auto& body = *object.Add<SkeletonBody>();
    body.data(Resources::Load<SkeletonData>("Spines/Npc/Npc_SkeletonData"));
    SceneObject& hat = *SceneObject::Create("Hat");
    auto& follower = *hat.Add<ScaledBoneFollower>();
    follower.SkeletonRenderer = body;
    follower.boneName = "hat";
    follower.tarnOffset = {0, -1};
    follower.tarnLocalScale = {0.616f, 0.616f};
    follower.scaleWithGOScale = true;
    Run(1);
    const Vec2 bone = body.skeleton().FindBone("hat")->worldPosition();
    // The offset is added before the scale: a bone at height 3 puts the hat at 1 + (3 - 1) * 0.616
    // = 2.232.
    EXPECT_NEAR(hat.worldPosition().x, 5 + bone.x * 0.616f, 1e-4);
    EXPECT_NEAR(hat.worldPosition().y, 1 + (bone.y - 1) * 0.616f, 1e-4);
    EXPECT_EQ(hat.localScale(), Vec2(0.616f, 0.616f));

    // Mirrored, it leans to the other side and shows its other face.
    body.skeleton().FindBone("hat")->rotation = 30;
    object.localScale({-1, 1});
    Run(1);
    // Mirroring along x turns an angle of 30 into 180 - 30 = 150. A rotation can't express the
    // flip, so the y scale carries it.
    EXPECT_EQ(hat.localScale(), Vec2(0.616f, -0.616f));
    EXPECT_NEAR(std::abs(hat.worldRotation()), 150, 1e-3);

    follower.boneName = "wheel";
    Run(1);
    EXPECT_TRUE(WasLogged("Bone not found: wheel"));
}
