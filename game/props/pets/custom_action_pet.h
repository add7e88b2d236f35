// How a pet takes what a child does with it: it hangs in the hand, sleeps in its bed, eats, drinks, and uses
// the toilet.
#pragma once

#include "game/props/pets/pet_state.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/behaviours/feeding.h"

namespace game::Sandbox {

// Stands on the pet's root.
class CustomActionPet final : public Component,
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
    HEARS(StartCustomActionShit)
    HEARS(EnterCustomActionFeed)
    HEARS(StartCustomActionFeed)
    HEARS(EndCustomActionFeed)
    HEARS(StartCustomActionAfterPlaceFishtank)
    HEARS(EndCustomActionAfterPlaceFishtank)

    void OnFrame() override { drinking_.Step(soundsTF()); }

 private:
    SandboxObject& pet() const { return Need<SandboxObject>(); }
    PetBase& base() const { return Need<PetBase>(); }
    void ChangeState(PetState::State state) const;
    SceneObject& soundsTF() const { return pet().soundTransform(); }

    Routine Poop(Ref<SceneObject> toilet);
    void ShowBubbles(bool shown) const;

    Drinking drinking_;
};

}  // namespace game::Sandbox
