// What an animal does at the moment. Animals neither hatch nor grow.
#pragma once

#include "engine/animation/animator.h"
#include "engine/scene/scene_object.h"
#include "engine/skeleton/skeleton_body.h"
#include "game/props/pets/state_machine.h"

namespace game::Sandbox {

// Stands on the animal's main slot.
class AnimalState final : public Component {
 public:
    enum State { Idle, Drop, GroundIn, IdleShow, Sleep, Dance };

    Ref<SkeletonBody> animalSkeleton;

    FIELDS(animalSkeleton)

    StateMachine<AnimalState>& PetFsm() { return fsm; }
    State PetCurrentState() const { return fsm.state(); }
    void ChangeState(State state) { fsm.ChangeState(state); }
    // Back to what it did before the drink.
    void EndDrink() { fsm.GoBack({Idle, IdleShow, GroundIn, Dance}); }

    Animator& animator() const { return animalSkeleton->object().Need<Animator>(); }

    void OnCreate() override { ChangeState(Idle); }
    void OnEnable() override { fsm.GoOn(); }
    void OnFirstFrame() override;
    void OnFrame() override;

    Routine Idle_Enter();
    void Idle_Update();
    Routine IdleShow_Enter();
    Routine Drop_Enter();
    Routine GroundIn_Enter();
    Routine Sleep_Enter();
    Routine Dance_Enter();

 private:
    float _idleTimer = 0;
    StateMachine<AnimalState> fsm{*this,
                                  {{Idle, &AnimalState::Idle_Enter},
                                   {Drop, &AnimalState::Drop_Enter},
                                   {GroundIn, &AnimalState::GroundIn_Enter},
                                   {IdleShow, &AnimalState::IdleShow_Enter},
                                   {Sleep, &AnimalState::Sleep_Enter},
                                   {Dance, &AnimalState::Dance_Enter}}};
};

}  // namespace game::Sandbox
