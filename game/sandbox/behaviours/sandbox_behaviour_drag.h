// A finger carries a thing. Slots under it wake up as it passes, and when it is let go, it goes to the
// nearest one that takes it, to what lies below, or to the ground.
#pragma once

#include <vector>

#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

class SandboxBehaviourDrag final : public SandboxBehaviour {
 public:
    bool Filt() const override { return giver().configs.drag.isGiver; }
    bool IsEnabled() const override { return !giver().belongSlot || giver().belongSlot->Interactive(); }

    // The finger has moved.
    void Drag(PointerEvent& data);

 protected:
    void OnStart(const BehaviourArgs* args) override;
    void OnEnd() override;
};

}  // namespace game::Sandbox
