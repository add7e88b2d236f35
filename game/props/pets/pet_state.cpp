#include "game/props/pets/pet_state.h"

#include "engine/base/clock.h"
#include "game/props/pets/moves.h"
#include "game/props/pets/pet_food_item.h"
#include "game/sandbox/objects/sandbox_world.h"

namespace game::Sandbox {

COMPONENT(PetState, "PetState");

namespace {
constexpr float _showInterval = 10;
}

void PetState::OnCreate() { ChangeState(Idle); }

void PetState::OnFrame() {
    if (PetCurrentState() == Idle) Idle_Update();
}

void PetState::Play(std::string_view state) const {
    if (Animator* animator = pet().PetAnimator()) animator->Play(state);
}

void PetState::LeaveInPeace(bool peace) { pet().SetBlock(peace); }

// --- What it does by itself

Routine PetState::Idle_Enter() {
    Play("aniIdle");
    _idleTimer = 0;
    co_return;
}

void PetState::Idle_Update() {
    if (!pet().idleShowEnable || !pet().isHatched()) return;
    _idleTimer += Clock::Delta();
    if (_idleTimer >= _showInterval) ChangeState(IdleShow);
}

Routine PetState::IdleShow_Enter() {
    if (Animator* animator = pet().PetAnimator())
        co_await Moves::PlayToEnd(*animator, Moves::PickOne(*animator, "aniShow00"), 0.1f);
    ChangeState(Idle);
}

Routine PetState::GroundIn_Enter() {
    co_await Moves::PlayToEnd(pet().PetAnimator(), pet().isHatched() ? "aniIn" : "aniIn001", 0.2f);
    ChangeState(Idle);
}

// --- What is done with it

Routine PetState::Drop_Enter() {
    Play(pet().isHatched() ? "aniDrag" : "aniIdle");
    co_return;
}

Routine PetState::Sleep_Enter() {
    Play("aniSleep");
    co_return;
}

Routine PetState::Jump_Enter() { co_return; }

Routine PetState::Shit_Enter() {
    LeaveInPeace(true);
    co_await Moves::PlayToEnd(pet().PetAnimator(), "aniShit", 0);
    ChangeState(Idle);
}

Routine PetState::Dance_Enter() {
    if (std::exchange(_isCatmint, false)) {
        Play("aniEat");
        co_await Seconds(1);
    }
    if (Animator* animator = pet().PetAnimator())
        Moves::CrossFade(*animator, Moves::PickOne(*animator, "aniDance"), 1);
}

// --- Eating and drinking

void PetState::OnFoodEnter(SandboxObject& food) {
    const auto* item = food.object().Get<PetFoodItem>();
    if (item && item->isCatmint) {
        _isCatmint = true;
        // Who dances already stops for a bite.
        PetCurrentState() == Dance ? fsm.GoOn() : ChangeState(Dance);
    } else {
        pet().foodExp = item ? item->exp : 0;
        ChangeState(Eat);
    }
    Destroy(&food.object());
}

Routine PetState::Eat_Enter() {
    LeaveInPeace(true);
    Play("aniEat");
    if (pet().petGrade() == PetBase::Child && pet().foodExp != 0) {
        co_await SandboxWorld::instance()->Start(pet().DoEat());
    } else {
        co_await Moves::PlayToEnd(pet().PetAnimator(), "aniEat", 0);
    }
    ChangeState(fsm.lastState());
}

void PetState::EndDrink() { fsm.GoBack({Idle, IdleShow, GroundIn, Dance}); }

}  // namespace game::Sandbox
