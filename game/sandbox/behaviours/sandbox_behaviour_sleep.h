// Somebody lies in bed.
#pragma once

#include "game/sandbox/behaviours/lasting_behaviour.h"

namespace game::Sandbox {

class SandboxBehaviourSleep final : public LastingBehaviour {
 public:
    bool Filt() const override {
        return giver().configs.sleep.isGiver && receiver().slotTag == SandboxSlot::SlotTag::Bed;
    }
    // Where a bed has room for several, each gets the nearest free place.
    bool IsEnabled() const override;

    Vec2 EndAt(Vec2 /*aside*/) const override { return receiver().object().ToWorld(bed()); }

    void Deserialize() override;

 protected:
    void OnStart(const BehaviourArgs* args) override;
    void OnArrive() override;
    void OnEnd() override;

 private:
    // Seen from the pillow.
    Vec2 bed() const { return OwnOffset(giver().configs.sleep.sleepOffset); }
};

}  // namespace game::Sandbox
