// A thing is wrapped up in another one, and out of sight until it is unpacked.
#pragma once

#include "game/sandbox/behaviours/lasting_behaviour.h"

namespace game::Sandbox {

class SandboxBehaviourPack final : public LastingBehaviour {
 public:
    bool Filt() const override;
    bool IsEnabled() const override { return true; }
    bool Overlap() const override { return true; }

    void Deserialize() override;

 protected:
    void OnStart(const BehaviourArgs* args) override;
    void OnEnd() override;
};

}  // namespace game::Sandbox
