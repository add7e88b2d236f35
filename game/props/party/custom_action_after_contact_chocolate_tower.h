// A fountain of chocolate: food that is held to it for a moment, or let go there, is coated.
#pragma once

#include <string>

#include "engine/motion/routine.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game {

using namespace engine;

class CustomActionAfterContactChocolateTower final : public Component, public Sandbox::ICustomActionContact {
 public:
    std::string soundEventName;
    Ref<SceneObject> soundsTF;

    FIELDS(soundEventName, soundsTF)

    HEARS(EnterCustomActionContact)

 private:
    // What is only carried past stays as it is.
    Routine Dip(Ref<Sandbox::SandboxObject> food, Ref<Sandbox::SandboxBehaviour> contact);
};

}  // namespace game
