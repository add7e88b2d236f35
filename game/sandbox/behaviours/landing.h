// Where does a thing go that is let go? All who let one go ask here: a finger, who takes off old clothes, a
// machine that throws something out.
//
//   1. Whoever it is held to takes it: a hand, a mouth, a shelf.
//   2. Else what lies below takes it, and at last the ground.
//   3. Only where in there it lies depends on what can be seen: as near as possible to where it was let go.
//
// Nobody refuses it for want of space, only when no more may lie there, or nothing of it would be seen.
// The log tells of each that was passed over, and why.
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/motion/routine.h"
#include "game/sandbox/behaviours/lasting_behaviour.h"

namespace game::Sandbox {

class Landing {
 public:
    // --- Who takes it

    // The one of those whom a finger wakes that gets the thing. The others end. Null when there is none.
    static SandboxBehaviour* Choose(std::vector<Ref<SandboxBehaviour>> candidates);
    // What takes the thing below a point; its point is where it meets that. Nothing when there is only air.
    static std::optional<BehaviourArgs> Below(SandboxObject& thing, Vec2 from);

    // --- Where it lies

    // What is let go where it is now, or so far beside, lies as near to that as possible, and nothing that
    // matters is hidden.
    static Vec2 FindPlace(const LastingBehaviour& end, Vec2 aside);

    // --- Out of where it was

    // Whatever holds it or moves it, it lies free in the world now, where it is. Who takes a thing, or sends
    // it elsewhere, calls this first.
    static void TakeOut(SandboxObject& thing);
    // The thing of a behaviour that is over lands beside somebody, and never before them: so far away, or
    // just where their body ends.
    static void PutBeside(SandboxBehaviour& way, const SandboxObject& who, float away = 0);
    // Takes off what somebody wears or holds, and puts it there.
    static void TakeOff(SandboxObject& worn, Vec2 scale, float away = 0);
    // The same for all that lies in a thing, but it lands below that. What is packed away in it stays there.
    static void TakeAllOut(const SandboxObject& holder);
    // Whomever somebody holds by the hand, and who can't stay there, comes down where they are.
    static void LetGoOf(const SandboxObject& holder, const std::function<bool(const SandboxObject&)>& isLost);
    // Toys that lie where somebody sits or sleeps now come down before them.
    static void MakeWay(const SandboxObject& who);
    // Whoever has just come, grown or widened may hide a face, or be hidden. Then one of those around steps
    // aside, or before the others: rather a toy in the water than somebody. Before that, the newcomer hops,
    // or is glad to be so large now, for some seconds.
    static Routine MakeRoom(Ref<SandboxObject> newcomer, float moves = 0.3f);
};

}  // namespace game::Sandbox
