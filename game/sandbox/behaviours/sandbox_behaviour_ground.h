// A thing stands on the ground of the page, before what already stands there.
#pragma once

#include "game/sandbox/behaviours/lasting_behaviour.h"

namespace game::Sandbox {

class SandboxBehaviourGround final : public LastingBehaviour {
 public:
    bool Filt() const override { return receiver().slotTag == SandboxSlot::SlotTag::Ground; }

    // Where in the world the giver comes to stand that is let go over a place on the ground, or so far
    // beside.
    Vec2 PlaceBelow(Vec2 drop, float aside = 0) const;

    void Deserialize() override;

    // How far a thing, or one that stands so far beside it, has to move, so that nothing of it stands outside
    // the room.
    static float WayIntoRoom(const SandboxObject& thing, float aside = 0);

 protected:
    void OnStart(const BehaviourArgs* args) override;
    void OnArrive() override;
    void OnEnd() override;
};

}  // namespace game::Sandbox
