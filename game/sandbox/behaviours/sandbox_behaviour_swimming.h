// Somebody or something is in the water, with waves around it.
#pragma once

#include "game/sandbox/behaviours/lasting_behaviour.h"

namespace game::Sandbox {

class SandboxBehaviourSwimming final : public LastingBehaviour {
 public:
    bool Filt() const override;
    Vec2 EndAt(Vec2 aside) const override;
    float RankAt(Vec2 end) const override;

    void Deserialize() override;

    // Lays waves around somebody whose body meets the water at that place in their parent. They go when the
    // swimmer does. Null when there are none to be had.
    static SceneObject* MakeWaves(SandboxObject& swimmer, Vec2 waterLine);

 protected:
    void OnStart(const BehaviourArgs* args) override;
    void OnArrive() override;
    void OnEnd() override;

 private:
    // How far its place lies below the water line, which goes through its middle.
    Vec2 depth() const;
    Vec2 waterLine() const { return giver().localPosition() + depth(); }
    void SortAt(Vec2 end);
    void Splash() const;

    Ref<SceneObject> waterWaveGo_;
};

}  // namespace game::Sandbox
