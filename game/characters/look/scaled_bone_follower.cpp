#include "game/characters/look/scaled_bone_follower.h"

#include "engine/base/log.h"
#include "engine/scene/scene_object.h"
#include "engine/skeleton/skeleton_body.h"

namespace game::Characters {

COMPONENT(ScaledBoneFollower, "Characters.ScaledBoneFollower");

void ScaledBoneFollower::OnLateFrame() {
    if (!SkeletonRenderer || !SkeletonRenderer->valid()) return;
    const Skeleton::Bone* bone = SkeletonRenderer->skeleton().FindBone(boneName);
    if (!bone) {
        if (std::exchange(missedIn_, SkeletonRenderer->clipsId()) != SkeletonRenderer->clipsId())
            LogError("Bone not found: {}", boneName);
        return;
    }
}

}  // namespace game::Characters
