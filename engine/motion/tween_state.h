// What stands behind a Tween. Only tweens and sequences themselves need it.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/motion/curve.h"
#include "engine/motion/tween.h"

namespace engine {

class TweenState : public Object {
 public:
    // An object that the tween depends on: it ends when the object is destroyed.
    struct Tie {
        Ref<Object> to;
        bool made = false;

        bool broken() const { return made && !to; }
    };

    // --- Its options

    // Of one loop.
    double length = 0;
    double delay = 0;
    int loops = 1;
    LoopKind loopKind = FromStart;
    engine::Ease ease = defaultEase;
    Ref<Curve> curve;
    Tie target, owner;
    std::function<void()> onStart, onStep, onComplete, onEnded;
    std::string id;
    uint32_t idObject = 0;

    // --- Its progress

    // Completed, killed, or gone with its object.
    bool over = false;
    bool paused = false;
    // A sequence plays it.
    bool isPart = false;
    // How long it has played, with its delay, when it is no part.
    double time = 0;

    // All loops together.
    double playTime() const;
    bool begun() const { return begun_; }
    bool orphaned() const { return target.broken() || owner.broken(); }
    // Whom the log names when something goes wrong.
    virtual const Object* subject() const { return target.to ? target.to.get() : owner.to.get(); }

    // --- The list of all that play by themselves

    // In the order of their start. Those that are over leave a gap (null) until the next step. Never
    // destroyed, so that what still plays at the end of the program is no leak.
    static std::vector<TweenState*>& all();
    // Lets a new one play; it is freed when it is over.
    static Tween Start(TweenState* tween);
    // Takes it out of the list.
    void Leave();

    // --- Playing

    // Plays until that many seconds of its playTime have passed; `back` is the way from its end to its start.
    // Says whether that was all.
    bool Play(double seconds, bool back);
    // Puts back what it changed.
    virtual void Rewind() = 0;
    // Gets ready to play anew.
    virtual void Reset();

    // Ends it without any callback.
    virtual void Drop();
    virtual void TellEnded();

    std::string Describe() const override { return "a tween"; }

 protected:
    bool knowsStart() const { return knowsStart_; }

 private:
    virtual void ReadStart() {}
    // Plays until that many seconds of a loop have passed.
    virtual void PlayLoop(double seconds, bool back) = 0;
    virtual void BeginNextLoop() {}

    bool begun_ = false;
    bool knowsStart_ = false;
    int loop_ = 0;
    double loopStart_ = 0;
};

}  // namespace engine
