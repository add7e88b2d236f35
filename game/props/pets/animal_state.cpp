#include "game/props/pets/animal_state.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/drawing/material.h"
#include "game/props/pets/moves.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

COMPONENT(AnimalState, "AnimalState");

// Whatever changes one animal leaves alone all others that share its pictures.
void AnimalState::OnFirstFrame() {
    Skeleton& skeleton = animalSkeleton->skeleton();
    const Ref<Material> shared = skeleton.data() ? skeleton.data()->material : nullptr;
    if (!shared)
        return LogError("{} 选择开启实例化新的原始材质，但没有获取到原始材质",
                        object().NeedAbove<SandboxObject>().object().name());
    const Ref<Material> own = shared->Copy();
    for (Skeleton::Slot& slot : skeleton.slots()) slot.material = own;
}

void AnimalState::OnFrame() {
    if (PetCurrentState() == Idle) Idle_Update();
}

Routine AnimalState::Idle_Enter() {
    animator().Play("aniIdle");
    _idleTimer = 0;
    co_return;
}

void AnimalState::Idle_Update() {
    constexpr float _showInterval = 10;
    _idleTimer += Clock::Delta();
    if (_idleTimer >= _showInterval) ChangeState(IdleShow);
}

Routine AnimalState::IdleShow_Enter() {
    co_await Moves::PlayToEnd(animator(), Moves::PickOne(animator(), "aniShow00"), 0.1f);
    ChangeState(Idle);
}

Routine AnimalState::GroundIn_Enter() {
    co_await Moves::PlayToEnd(animator(), "aniIn", 0.2f);
    ChangeState(Idle);
}

Routine AnimalState::Drop_Enter() {
    animator().Play("aniDrag");
    co_return;
}

Routine AnimalState::Sleep_Enter() {
    animator().Play("aniSleep");
    co_return;
}

Routine AnimalState::Dance_Enter() {
    Moves::CrossFade(animator(), Moves::PickOne(animator(), "aniDance"), 1);
    co_return;
}

}  // namespace game::Sandbox
