// Somebody on the map who is a person. One of them swims in the pond.
#pragma once

#include "game/props/common/bobbing.h"
#include "game/props/main_map/p001_spine.h"

namespace game {

class P001Npc final : public P001Spine {
 public:
    MORE_FIELDS(P001Spine)

    void OnCreate() override;
    void OnFirstFrame() override;

    // Lays waves around somebody, at that place in their parent, and lets them rock.
    void PlaySwimmingAnimation(Sandbox::SandboxObject& giver, Vec2 targetLocalPosition);

 private:
    // Goes on without end.
    Routine UpDownAnimation();

    Sandbox::Bobbing bobbing_;
};

}  // namespace game
