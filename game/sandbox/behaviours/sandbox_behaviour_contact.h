// A thing touches another one: soap a person, a wand a pot. The hooks do all there is to do; when it is let
// go and none of them ends that, it lands.
#pragma once

#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

class SandBoxBehaviorContact final : public SandboxBehaviour {
 public:
    bool Filt() const override;
    bool Overlap() const override;
    bool IsEnabled() const override { return !receiver().isFull(); }

 protected:
    void OnEnter(const BehaviourArgs* args) override;
    void OnStart(const BehaviourArgs* args) override;
    void OnEnd() override;
};

}  // namespace game::Sandbox
