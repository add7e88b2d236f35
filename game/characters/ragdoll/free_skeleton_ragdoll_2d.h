// The ragdolls of things that are no people.
#pragma once

#include "game/characters/ragdoll/skeleton_ragdoll.h"

namespace game::Characters {

// Stays for good: all bones from the first one down hang and swing. Those at the bottom only do while the
// thing is carried, and until it rests again.
class FreeSkeletonRagdoll2D final : public SkeletonRagdoll {
 public:
    std::vector<std::string> bottomBoneNames;
    bool disableIK = true;

    MORE_FIELDS(SkeletonRagdoll, bottomBoneNames, disableIK)

    void Apply();
    bool IsHolded() const override;

    void OnFirstFrame() override;

 protected:
    // The whole world moves when the view does.
    Vec2 drift() const override;

 private:
    void RecursivelyCreateBoneProxies(const Skeleton::Bone& bone, SceneObject* parent);
    Routine BeginToSwing();
    Routine WaitUntilStopped();
    void LetBottomSwing(bool on);

    RoutineHandle waitCor_;
};

// Comes when the thing is picked up, and goes when it rests again. Only the bones that are named swing.
class FreeSkeletonsRagdoll2D final : public SkeletonRagdoll {
 public:
    // Those that hang on the first one.
    std::vector<std::string> childBoneNames;

    MORE_FIELDS(SkeletonRagdoll, childBoneNames)

    void Apply();

    void OnFirstFrame() override;

 private:
    Routine BeginToSwing();
    Routine WaitUntilStopped();

    RoutineHandle waitCor_;
};

}  // namespace game::Characters
