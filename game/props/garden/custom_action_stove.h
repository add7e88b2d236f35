// The garden's stove steams and sizzles while it burns under something, and food on it browns.
#pragma once

#include <string>

#include "engine/scene/scene_object.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

using namespace engine;

// Its slot "Light" shows "On" while it burns; what is cooked lies in "Container".
class CustomActionStove final : public Component, public ICustomActionAfterPlace {
 public:
    Ref<SceneObject> steamParTF, soundsTF;
    std::string soundEventName;

    void PlayBarbecueSound();
    void ChangeSteamParticle(bool isOn);

    FIELDS(steamParTF, soundsTF, soundEventName, PlayBarbecueSound, ChangeSteamParticle)

    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)

 private:
    const SandboxSlot& container() const;
    bool _isOn() const;
};

}  // namespace game::Sandbox
