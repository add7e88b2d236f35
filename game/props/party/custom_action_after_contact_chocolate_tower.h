// A fountain of chocolate: food that is dipped in it is coated.
#pragma once

#include <string>

#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game {

using namespace engine;

class CustomActionAfterContactChocolateTower final : public Component, public Sandbox::ICustomActionContact {
 public:
    std::string soundEventName;
    Ref<SceneObject> soundsTF;

    FIELDS(soundEventName, soundsTF)

    HEARS(EnterCustomActionContact)
};

}  // namespace game
