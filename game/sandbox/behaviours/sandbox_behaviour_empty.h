// A thing lies free in the world.
#pragma once

#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

class SandboxBehaviourEmpty final : public SandboxBehaviour {
 public:
    bool Filt() const override { return giver().configs.drag.isGiver; }
    bool Overlap() const override { return true; }

 protected:
    void OnStart(const BehaviourArgs* args) override;
    void OnEnd() override { hop_.Kill(); }

 private:
    Tween hop_;
};

}  // namespace game::Sandbox
