// A toy on a spring that rocks whoever sits on it. A tap starts and stops it, too.
#pragma once

#include <vector>

#include "engine/skeleton/skeleton_player.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustumActionAfterPlaceShake final : public Component,
                                          public ICustomActionAfterPlace,
                                          public ICustomActionSit {
 public:
    Ref<SkeletonPlayer> skeletonAnimation;
    std::string animationName;
    // Where it is tapped.
    std::vector<Ref<SandboxSlot>> sandSlot;

    FIELDS(skeletonAnimation, animationName, sandSlot)

    void OnFirstFrame() override;
    // People sit on it, all others stand.
    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)
    HEARS(StartCustomActionSit)
    HEARS(EndCustomActionSit)

 private:
    void PlayShake(const SandboxBehaviour& behaviour);
    void EndShake(const SandboxBehaviour& behaviour);
    void UpdateStatues();

    bool _isPlay = false;
};

}  // namespace game::Sandbox
