// Lets bones of a skeleton swing while their object moves, without any physics: each bone gets a stand-in, a
// plain object that turns by itself, and follows it after each pose.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/scene_object.h"
#include "engine/skeleton/skeleton_body.h"
#include "game/characters/ragdoll/free_bone_joint.h"

namespace game::Characters {

// What all ragdolls have in common. They stand beside the skeleton.
class SkeletonRagdoll : public Component {
 public:
    // Where it begins.
    std::string startingBoneName;
    // Those that don't turn by themselves; what hangs on them still does.
    std::vector<std::string> stopBoneNames;
    bool applyOnStart = false;
    // How far each bone may turn to either side, in degrees.
    float rotationLimit = 20;
    // How far the bones follow, from 0 to 1.
    float mix = 1;

    FIELDS(startingBoneName, stopBoneNames, applyOnStart, rotationLimit, mix)

    bool IsActive() const { return isActive_; }
    // How far the object has moved in the last frame.
    Vec2 velocity() const { return velocity_; }
    // Does a person hold it, or what holds it?
    virtual bool IsHolded() const { return false; }

    // Takes all stand-ins away. The bones go back with the next pose.
    virtual void Remove();

    // Moves the object, and leaves the swinging bones where they are in the world.
    void SetSkeletonPosition(Vec2 worldPosition);
    // Changes `mix` smoothly.
    RoutineHandle SmoothMix(float target, float duration);

    void OnFrame() override;
    void OnDestroy() override { Remove(); }

 protected:
    // Makes a bone's stand-in where the bone is, below a parent. It moves along with that.
    SceneObject* CreateBoneProxies(std::string_view bone, SceneObject* parent);
    // Lets all of them turn by themselves, and the bones follow from now on.
    template <class Joint>
    void Swing() {
        for (const Proxy& proxy : boneTable) AddJoint(proxy, [&] { return proxy.object->Add<Joint>(); });
        BeginToFollow();
    }
    // Puts each bone where its stand-in is.
    virtual void UpdateSpineSkeleton();
    // In the world, what moves the object although it stands still.
    virtual Vec2 drift() const { return {0, 0}; }

    SkeletonBody& body() const { return Need<SkeletonBody>(); }
    Skeleton::Bone* StartingBone() const { return body().skeleton().FindBone(startingBoneName); }
    // The child that carries the stand-ins, with the object's own placement.
    SceneObject* pivot() const;

    struct Proxy {
        std::string bone;
        Ref<SceneObject> object;
    };
    // Parents before what hangs on them.
    std::vector<Proxy> boneTable;
    std::vector<Ref<FreeBonesJoint2D>> joints;
    bool isActive_ = false;

 private:
    template <class Make>
    void AddJoint(const Proxy& proxy, const Make& make) {
        if (!proxy.object || std::ranges::find(stopBoneNames, proxy.bone) != stopBoneNames.end()) return;
        FreeBonesJoint2D* joint = make();
        joint->ragdoll = this;
        joint->limits = {-rotationLimit, rotationLimit};
        joint->useLimits = true;
        joint->lengthwise = LengthwiseOf(proxy.bone);
        joints.push_back(joint);
    }
    // A bone reaches to what hangs on it.
    float LengthwiseOf(std::string_view bone) const;
    void BeginToFollow();
    Routine ChangeMix(float target, float duration);

    ListenerToken posed_ = 0;
    Vec2 velocity_{0, 0}, lastPosition_{0, 0}, lastDrift_{0, 0};
};

}  // namespace game::Characters
