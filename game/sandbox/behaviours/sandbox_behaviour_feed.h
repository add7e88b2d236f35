// A mouth gets something to eat. Who eats does all the rest.
#pragma once

#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

class SandBoxBehaviorFeed final : public SandboxBehaviour {
 public:
    bool Filt() const override;
    bool IsEnabled() const override;
    bool Overlap() const override;

 protected:
    void OnEnter(const BehaviourArgs*) override { TellReceiver(&ICustomActionFeed::EnterCustomActionFeed); }
    void OnStart(const BehaviourArgs*) override { TellReceiver(&ICustomActionFeed::StartCustomActionFeed); }
    void OnEnd() override { TellBoth(&ICustomActionFeed::EndCustomActionFeed); }
};

}  // namespace game::Sandbox
