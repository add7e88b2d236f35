// A thing stands on the ground of the page, before what already stands there.
#pragma once

#include "game/sandbox/behaviours/lasting_behaviour.h"

namespace game::Sandbox {

class SandboxBehaviourGround final : public LastingBehaviour {
 public:
    bool Filt() const override { return receiver().slotTag == SandboxSlot::SlotTag::Ground; }

    // Before all furniture there, and within the room.
    Vec2 EndAt(Vec2 aside) const override;
    float RankAt(Vec2 end) const override { return OrderInWorld(end); }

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
