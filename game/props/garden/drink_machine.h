// The garden's drink machine: an apple that eats what is put into its mouth, and makes a drink of it. What
// fits no recipe comes out burnt.
#pragma once

#include <string>

#include "engine/skeleton/skeleton_player.h"
#include "game/props/common/switch_active_child.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::P004 {

using namespace engine;

// Its thing has the slots "Button" and "Container", and below it "Door", which switches between "Open" and
// "Close", and "ParticlePoint". It starts by the button, when its door is shut over something, and by itself
// when a recipe is complete.
class CustomActionDrinkMachine final : public Component, public Sandbox::ICustomActionAfterPlace {
 public:
    // It chews, likes what comes out, feels sick, and opens.
    std::string runningSoundEventName, successSoundEventName, failSoundEventName, doorOpenDelaySoundEventName;
    // Where they are heard.
    Ref<SceneObject> soundsTF;
    Ref<SkeletonPlayer> animation;

    FIELDS(runningSoundEventName, successSoundEventName, failSoundEventName, doorOpenDelaySoundEventName,
           soundsTF, animation)

    void OnFirstFrame() override;
    HEARS(StartCustomActionAfterPlace)

    // The first recipe whose parts all lie in it; empty when there is none.
    std::string Compound() const;

 private:
    void ClickButton();
    void SwitchDoor();
    bool doorIs(std::string_view look) const;

    void Run(const std::string& finishedFoodKey);
    // Nobody can touch it until it has opened again.
    Routine MachineRun(std::string finishedFoodKey);
    Routine PlayAnimation(std::string name);
    // What lies in it is used up, and the drink is there instead.
    void Process(const std::string& finishedFoodKey);

    Ref<Sandbox::SandboxObject> _sandboxObject;
    Ref<Sandbox::SandboxSlot> _containerSlot;
    Ref<Sandbox::SwitchActiveChild> door_;
    RoutineHandle run_;
};

}  // namespace game::P004
