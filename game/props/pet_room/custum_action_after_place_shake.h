// A toy on a spring that rocks whoever sits on it. A tap starts and stops it, too.
#pragma once

#include <vector>

#include "engine/skeleton/skeleton_player.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustumActionAfterPlaceShake final : public Component, public ICustomActionAfterPlace {
 public:
    Ref<SkeletonPlayer> skeletonAnimation;
    std::string animationName;
    // Where it is tapped.
    std::vector<Ref<SandboxSlot>> sandSlot;

    FIELDS(skeletonAnimation, animationName, sandSlot)

    // Also called by people, who sit on it.
    void PlayShake(const SandboxBehaviour& behaviour);
    void EndShake(const SandboxBehaviour& behaviour);

    void OnFirstFrame() override;
    void StartCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                     SandboxBehaviour& behaviour) override;
    void EndCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                   SandboxBehaviour& behaviour) override;

 private:
    void UpdateStatues();

    bool _isPlay = false;
};

}  // namespace game::Sandbox
