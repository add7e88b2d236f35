/*
 * Finds a bone by its name, brings its place out of the skeleton's space through the body's
 * placement, and sets the object's position and rotation from it.
 */
#include "engine/skeleton/bone_follower.h"

#include <cmath>

#include <glm/trigonometric.hpp>

#include "engine/base/log.h"
#include "engine/scene/scene_object.h"
#include "engine/skeleton/skeleton_body.h"

namespace engine {

COMPONENT(BoneFollower, "Engine.BoneFollower");

void BoneFollower::OnLateFrame() {
    SkeletonBody* followed = body ? body.get() : object().GetAbove<SkeletonBody>();
    if (!followed || !followed->valid()) return;
    const Skeleton::Bone* found = followed->skeleton().FindBone(bone);
    if (!found) {
        // Logs once for each id, not at each call; new data brings a new id.
        if (missedIn_ != followed->clipsId()) LogError("{}: there is no bone \"{}\"", object().path(), bone);
        missedIn_ = followed->clipsId();
        return;
    }
    const Affine place = found->world.Inside(followed->placement());
    object().worldPosition(place.origin);
    // Objects can't be mirrored by turning them: on a mirrored skeleton they lean to the other side.
    const bool mirrored = place.x.x * place.y.y < place.x.y * place.y.x;
    // With x at (-1, 0) and y at (0, 1), the angle becomes 0 instead of 180.
    const Vec2 ahead = mirrored ? -place.x : place.x;
    object().worldRotation(glm::degrees(std::atan2(ahead.y, ahead.x)));
}

}  // namespace engine
