// How an animal takes what a child does with it.
#pragma once

#include "game/props/common/feeding.h"
#include "game/props/pets/animal_state.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

// Stands on the animal's root.
class CustomActionAnimal final : public Component,
                                 public ICustomActionAfterGround,
                                 public ICustomActionDrag,
                                 public ICustomActionSleep,
                                 public ICustomActionShit,
                                 public ICustomActionFeed,
                                 public ICustomActionAfterPlaceFishtank {
 public:
    HOOK(StartCustomActionAfterGround)
    HOOK(StartCustomActionDrag)
    HOOK(EndCustomActionDrag)
    HOOK(StartCustomActionSleep)
    HOOK(EndCustomActionSleep)
    HOOK(StartCustomActionShit)
    HOOK(EnterCustomActionFeed)
    HOOK(StartCustomActionFeed)
    HOOK(EndCustomActionFeed)
    HOOK(StartCustomActionAfterPlaceFishtank)
    HOOK(EndCustomActionAfterPlaceFishtank)

    void OnFrame() override { drinking_.Step(soundsTF()); }

 private:
    SandboxObject& animal() const { return Need<SandboxObject>(); }
    AnimalState& state() const { return animal().mainSlot()->object().Need<AnimalState>(); }
    bool& isSleeping() const { return animal().configs.sound.isAnimalSleeping; }
    SceneObject& soundsTF() const { return animal().soundTransform(); }

    Drinking drinking_;
};

}  // namespace game::Sandbox
