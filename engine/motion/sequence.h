// Tweens one after the other, or side by side.
//
//     Sequence()
//         .Append(MoveTo(bird, {0, 3}, 1))
//         .Join(ScaleTo(bird, {1, 1}, 1))
//         .Wait(0.5f)
//         .Call([this] { Sing(); })
//         .Loop(Endless, BackAndForth)
//         .Owner(bird);
#pragma once

#include "engine/motion/tween.h"

namespace engine {

class SequenceState;

// Making one starts it, and its parts play at their time. It is filled first; its options come last.
//
// A part completes in every loop, and can't be killed, paused or restarted alone. When its object is gone,
// its time passes without it. Without an owner an endless sequence plays until it is killed.
class Sequence : public Tween {
 public:
    Sequence();

    // Adds a tween at the end.
    Sequence& Append(Tween tween);
    // Adds one beside what was added last.
    Sequence& Join(Tween tween);
    // Adds one at a time of the sequence.
    Sequence& Insert(double seconds, Tween tween);
    // Adds a pause at the end.
    Sequence& Wait(float seconds);
    // Calls something at the end, in every loop.
    Sequence& Call(std::function<void()> call);

 private:
    SequenceState* state() const;
};

}  // namespace engine
