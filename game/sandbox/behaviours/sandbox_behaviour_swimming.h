// Somebody or something is in the water, with waves around it.
#pragma once

#include "game/sandbox/behaviours/lasting_behaviour.h"

namespace game::Sandbox {

class SandboxBehaviourSwimming final : public LastingBehaviour {
 public:
    bool Filt() const override;

    void Deserialize() override;

 protected:
    void OnStart(const BehaviourArgs* args) override;
    void OnArrive() override;
    void OnEnd() override;

 private:
    // How far its place lies below the water line, which goes through its middle.
    Vec2 depth() const;
    void SortAt(Vec2 waterLine);
    void MakeWaves();
    void Splash() const;

    Ref<SceneObject> waterWaveGo_;
};

}  // namespace game::Sandbox
