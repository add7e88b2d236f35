// A thing stands on the ground of the page, before what already stands there.
#pragma once

#include "game/sandbox/behaviours/lasting_behaviour.h"

namespace game::Sandbox {

class SandboxBehaviourGround final : public LastingBehaviour {
 public:
    bool Filt() const override { return receiver().slotTag == SandboxSlot::SlotTag::Ground; }

    void Deserialize() override;

 protected:
    void OnStart(const BehaviourArgs* args) override;
    void OnArrive() override;
    void OnEnd() override;
};

}  // namespace game::Sandbox
