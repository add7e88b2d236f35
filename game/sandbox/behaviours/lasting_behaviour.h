// What lasts: a thing comes to a place, and is found there tomorrow. Here is what all of these have in
// common.
#pragma once

#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

class LastingBehaviour : public SandboxBehaviour, public IBehaviourSerializable {
 public:
    // Mostly there only has to be room, and the thing over the slot.
    bool IsEnabled() const override { return !receiver().isFull(); }
    bool Overlap() const override { return receiver().IsUnder(giver()); }

    void Serialize() override;

    // As far in the world as the giver's template says, whatever the scale of the slot.
    Vec2 OwnOffset(Vec2 offset) const { return offset * giver().ownScale() / giver().initialLocalScale(); }

    // Takes off what was worn. It lands so far beside its wearer.
    static void CheckBehaviourWhenReplace(SandboxObject& oldGiver, Vec2 scale = {1, 1}, Vec2 offset = {0, 0});

    // Where in the world the giver comes to lie that is let go where it is now, or so far beside.
    virtual Vec2 EndAt(Vec2 aside) const;
    // How far in front it lies there, as orders count.
    virtual float RankAt(Vec2 end) const;

 protected:
    // Is the receiver the nearest of its owner's free places of that kind, like one of two hands, or one of a
    // bed's pillows?
    bool IsNearestFree() const;

    // --- On its way

    // Where the giver goes that is let go so far beside, seen from its parent: near that, so that it is seen
    // and hides nothing.
    Vec2 FindEnd(Vec2 aside = {0, 0}) const;
    // The same where there is a single place.
    Vec2 Target() const { return InFullSteps(giver().InverseTransformPoint(EndAt({0, 0}))); }
    // Straight there, as fast as all things fall, but not in less time than that.
    Tween Straight(Vec2 end, float minDuration = 0.1f) const;
    // Sends the giver on a way that leads there. When it is picked up meanwhile, nothing more happens.
    void Travel(Vec2 end, Tween way);
    // It has come to its end.
    virtual void OnArrive() { Serialize(); }

    // --- Once it is there

    // It sounds as it does when it falls, and a person has something to say.
    void Land();
    // It hops a little; higher after a long way.
    void Hop();

    // --- Where it lies

    // Puts the giver into the slot as it was recorded.
    void Restore(bool asChild = true);
    // How far in front a height of the world lies within the place, from 0 at its back to 100.
    int DepthAt(float worldY) const;
    // The order of what stands on the ground there.
    static float OrderInWorld(Vec2 place);

 private:
    float way_ = 0;
};

}  // namespace game::Sandbox
