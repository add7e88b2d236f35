// A stage for pets: who is put on it dances.
#pragma once

#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustomActionAfterPlacePodium final : public Component, public ICustomActionAfterPlace {
 public:
    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)
};

}  // namespace game::Sandbox
