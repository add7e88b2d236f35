// Turns the stand-in of a bone by itself: it trails behind when the whole object moves, and hangs down again
// when it rests. It never turns further from where it was at first than its limits say.
#pragma once

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/scene/component.h"

namespace game::Characters {

using namespace engine;

class SkeletonRagdoll;

struct JointAngleLimits {
    float min = 0, max = 0;
};

// For the ragdolls of people, and for those that come and go.
class FreeBonesJoint2D : public Component {
 public:
    JointAngleLimits limits;
    bool useLimits = false;
    // Where the bone reaches, from its own x axis, in degrees.
    float lengthwise = 0;
    Ref<SkeletonRagdoll> ragdoll;

    void OnFirstFrame() override;
    void OnLateFrame() override;

    // Is that direction within the limits? Answers it, or the limit that it crosses.
    struct Valid {
        bool valid;
        Vec2 direction;
    };
    Valid ValidAngle(Vec2 current) const;

 protected:
    // Where the bone points in the world.
    Vec2 right() const;
    void right(Vec2 direction);

    // Where it pointed at first, as the limits are counted from there.
    Vec2 direction_{1, 0};
};

// The same, by the name that it has with people.
class FreeBonesJointNpc2D final : public FreeBonesJoint2D {};

// For the ragdolls that stay: it keeps still while a person holds the object, and can be switched off.
class FreeBoneJoint2D final : public FreeBonesJoint2D {
 public:
    // How strongly it is drawn down.
    float gravity = 1;
    bool canWork = true;

    void OnFirstFrame() override;
    void OnLateFrame() override;

    // Where it hangs, as the ragdoll itself sees it.
    Vec2 GetValidTarget() const;

 private:
    const SceneObject& main() const;
};

}  // namespace game::Characters
