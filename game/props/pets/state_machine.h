// What a creature does: one thing at a time, each told from its beginning to its end by a routine. A change
// cuts off what it was about to do.
//
//     enum State { Idle, Sleep };
//     StateMachine<Creature> doing{*this, {{Idle, &Creature::Idle_Enter}, {Sleep, &Creature::Sleep_Enter}}};
//     doing.ChangeState(Creature::Sleep);
#pragma once

#include <algorithm>
#include <initializer_list>
#include <vector>

#include "engine/scene/component.h"

namespace game::Sandbox {

using namespace engine;

// Owner is the component that has the states.
template <class Owner>
class StateMachine {
 public:
    using State = typename Owner::State;
    struct Act {
        State state;
        Routine (Owner::*enter)();
        // Puts right what must not stay, however the state ended.
        void (Owner::*exit)() = nullptr;
    };

    StateMachine(Owner& owner, std::vector<Act> acts) : owner_(owner), acts_(std::move(acts)) {}

    State state() const { return state_; }
    // What it did before that.
    State lastState() const { return lastState_; }

    // Nothing happens when it does that already.
    void ChangeState(State state) {
        if (begun_ && state == state_) return;
        Leave();
        if (begun_) lastState_ = state_;
        state_ = state;
        begun_ = true;
        owner_.Restart(running_, (owner_.*act().enter)());
    }

    // Back to what it did before, if that and what it does now are among these; else to the first of them.
    // What is none of these goes on.
    void GoBack(std::initializer_list<State> calm) {
        const auto isCalm = [&](State state) { return std::ranges::find(calm, state) != calm.end(); };
        if (isCalm(state_)) ChangeState(isCalm(lastState_) ? lastState_ : *calm.begin());
    }

    // Begins anew with what it did: whoever was put away comes back without a routine.
    void GoOn() {
        if (!begun_) return;
        Leave();
        owner_.Restart(running_, (owner_.*act().enter)());
    }

 private:
    const Act& act() const { return *std::ranges::find(acts_, state_, &Act::state); }
    void Leave() {
        if (begun_ && act().exit) (owner_.*act().exit)();
    }

    Owner& owner_;
    const std::vector<Act> acts_;
    State state_{}, lastState_{};
    bool begun_ = false;
    RoutineHandle running_;
};

}  // namespace game::Sandbox
