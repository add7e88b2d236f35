// A pool that rocks whoever swims in it.
#pragma once

#include "game/props/common/bobbing.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

class CustumActionAfterSwimmingPool final : public Component, public ICustomActionAfterSwimming {
 public:
    void OnFrame() override { bobbing_.Step(Need<SandboxObject>(), false); }
    void StartCustomActionAfterSwimming(SandboxSlot& receiver, SandboxObject& giver,
                                        SandboxBehaviour& behaviour) override;
    void EndCustomActionAfterSwimming(SandboxSlot& receiver, SandboxObject& giver,
                                      SandboxBehaviour& behaviour) override;

 private:
    Bobbing bobbing_;
};

}  // namespace game::Sandbox
