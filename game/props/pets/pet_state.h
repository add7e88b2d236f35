// What a pet does at the moment, and so how it moves.
#pragma once

#include "game/props/pets/pet_base.h"
#include "game/props/pets/state_machine.h"

namespace game::Sandbox {

// Stands beside the PetBase, which adds it.
class PetState final : public Component {
 public:
    enum State { Idle, Eat, Shit, Drop, GroundIn, IdleShow, Sleep, Dance, Jump };

    StateMachine<PetState>& PetFsm() { return fsm; }
    State PetCurrentState() const { return fsm.state(); }
    void ChangeState(State state) { fsm.ChangeState(state); }
    // Back to what it did before the drink.
    void EndDrink();

    // It eats that, or dances with it. The food is gone then.
    void OnFoodEnter(SandboxObject& food);

    // An egg on a podium: what comes out dances.
    bool BreakDance = false;

    void OnCreate() override;
    void OnEnable() override { fsm.GoOn(); }
    void OnFrame() override;

    Routine Idle_Enter();
    void Idle_Update();
    Routine IdleShow_Enter();
    Routine Drop_Enter();
    Routine Eat_Enter();
    Routine Shit_Enter();
    Routine GroundIn_Enter();
    Routine Sleep_Enter();
    Routine Dance_Enter();
    Routine Jump_Enter();

 private:
    PetBase& pet() const { return Need<PetBase>(); }
    void Play(std::string_view state) const;
    // Who eats or sits on the toilet is left in peace.
    void LeaveInPeace(bool peace);
    void Disturb() { LeaveInPeace(false); }

    bool _isCatmint = false;
    float _idleTimer = 0;
    StateMachine<PetState> fsm{*this,
                               {{Idle, &PetState::Idle_Enter},
                                {Eat, &PetState::Eat_Enter, &PetState::Disturb},
                                {Shit, &PetState::Shit_Enter, &PetState::Disturb},
                                {Drop, &PetState::Drop_Enter},
                                {GroundIn, &PetState::GroundIn_Enter},
                                {IdleShow, &PetState::IdleShow_Enter},
                                {Sleep, &PetState::Sleep_Enter},
                                {Dance, &PetState::Dance_Enter},
                                {Jump, &PetState::Jump_Enter}}};
};

}  // namespace game::Sandbox
