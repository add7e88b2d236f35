// A thing stands on a floor or a shelf, or lies in a basket.
#pragma once

#include "game/sandbox/behaviours/lasting_behaviour.h"

namespace game::Sandbox {

class SandboxBehaviourPlace final : public LastingBehaviour {
 public:
    bool Filt() const override;
    bool IsEnabled() const override;
    bool Overlap() const override;

    Vec2 EndAt(Vec2 aside) const override;
    float RankAt(Vec2 end) const override;

    void Deserialize() override;

 protected:
    void OnStart(const BehaviourArgs* args) override;
    void OnArrive() override;
    void OnEnd() override;

 private:
    // Would it be seen there, with all that hangs on it? On a high shelf, a bunch of balloons would not.
    bool isUnderCeiling() const;
    // Is it a stick that stands on its end here, and how is it turned then?
    bool standsUp() const;
    float uprightAngle() const { return giver().configs.drag.isFaceRight ? 90 : -90; }
    void SortAt(Vec2 position) { giver().order(static_cast<int>(RankAt(giver().TransformPoint(position)))); }
    void TakeMask();
};

}  // namespace game::Sandbox
