// A hand holds a thing.
#pragma once

#include "game/sandbox/behaviours/lasting_behaviour.h"

namespace game::Sandbox {

class SandboxBehaviourHold final : public LastingBehaviour {
 public:
    bool Filt() const override;
    bool IsEnabled() const override;
    bool Overlap() const override;
    Vec2 EndAt(Vec2 aside) const override;

    // How far the thing is from the hand, before that rose to it, or from a full one that passes it on.
    float WayToHand() const;

    void Deserialize() override;

 protected:
    void OnEnter(const BehaviourArgs* args) override;
    void OnStart(const BehaviourArgs* args) override;
    void OnEnd() override;

 private:
    // How the thing lies in the hand. Right hands hold it the other way round.
    struct Grip {
        Vec2 position;
        float angle;
        // Only where it changes.
        std::optional<Vec2> scale;
    };
    Grip grip() const;

    // Where the hand was when the thing came near, seen from its owner.
    Vec2 reachedFrom_{0, 0};
};

}  // namespace game::Sandbox
