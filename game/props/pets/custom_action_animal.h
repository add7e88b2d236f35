// How an animal takes what a child does with it.
#pragma once

#include "game/props/pets/animal_state.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/behaviours/feeding.h"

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
    HEARS(StartCustomActionAfterGround)
    HEARS(StartCustomActionDrag)
    HEARS(EndCustomActionDrag)
    HEARS(StartCustomActionSleep)
    HEARS(EndCustomActionSleep)
    HEARS(StartCustomActionShit)
    HEARS(EnterCustomActionFeed)
    HEARS(StartCustomActionFeed)
    HEARS(EndCustomActionFeed)
    HEARS(StartCustomActionAfterPlaceFishtank)
    HEARS(EndCustomActionAfterPlaceFishtank)

    void OnFrame() override { drinking_.Step(soundsTF()); }

 private:
    SandboxObject& animal() const { return Need<SandboxObject>(); }
    AnimalState& state() const { return animal().mainSlot()->object().Need<AnimalState>(); }
    bool& isSleeping() const { return animal().configs.sound.isAnimalSleeping; }
    SceneObject& soundsTF() const { return animal().soundTransform(); }

    Drinking drinking_;
};

}  // namespace game::Sandbox
