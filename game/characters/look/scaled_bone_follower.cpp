#include "game/characters/look/scaled_bone_follower.h"

#include <cmath>
#include <utility>

#include <glm/trigonometric.hpp>

#include "engine/base/log.h"
#include "engine/scene/scene_object.h"
#include "engine/skeleton/skeleton_body.h"

namespace game::Characters {

COMPONENT(ScaledBoneFollower, "Characters.ScaledBoneFollower");

void ScaledBoneFollower::OnLateFrame() {
    SkeletonBody* body = SkeletonRenderer.get();
    if (!body || !body->valid()) return;
    const Skeleton::Bone* bone = body->skeleton().FindBone(boneName);
    if (!bone) {
        if (std::exchange(missedIn_, body->clipsId()) != body->clipsId())
            LogError("Bone not found: {}", boneName);
        return;
    }
    const Affine place = body->placement();
    object().worldPosition(place.Apply((bone->worldPosition() + tarnOffset) * tarnLocalScale));

    // On a mirrored skeleton it is turned around and stands on its head, which is the same.
    const Affine turned = bone->world.Inside(place);
    const bool isMirrored = turned.x.x * turned.y.y < turned.x.y * turned.y.x;
    if (followBoneRotation) object().worldRotation(glm::degrees(std::atan2(turned.x.y, turned.x.x)));
    if (scaleWithGOScale) object().localScale(tarnLocalScale * Vec2(1, isMirrored ? -1 : 1));
}

}  // namespace game::Characters
