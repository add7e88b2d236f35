// A plant of the elf sings when it is put on the ground.
#pragma once

#include "game/props/common/play_skeleton_animation_once.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

class CustomActionElfPlants final : public Component, public ICustomActionAfterGround {
 public:
    Ref<PlaySkeletonAnimationOnce> playSkeletonAnimationOnce;

    FIELDS(playSkeletonAnimationOnce)

    void StartCustomActionAfterGround(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override {
        playSkeletonAnimationOnce->PlayAni();
    }
};

}  // namespace game::Sandbox
