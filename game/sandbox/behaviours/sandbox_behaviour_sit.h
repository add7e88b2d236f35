// Somebody sits on a chair.
#pragma once

#include "game/sandbox/behaviours/lasting_behaviour.h"

namespace game::Sandbox {

class SandboxBehaviourSit final : public LastingBehaviour {
 public:
    bool Filt() const override {
        return giver().configs.sit.isGiver && receiver().slotTag == SandboxSlot::SlotTag::Seat;
    }

    void Deserialize() override;

 protected:
    void OnEnter(const BehaviourArgs* args) override;
    void OnStart(const BehaviourArgs* args) override;
    void OnArrive() override;
    void OnEnd() override;
};

}  // namespace game::Sandbox
