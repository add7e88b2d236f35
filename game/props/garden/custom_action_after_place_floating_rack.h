// A leaf on the water that carries things. What lies in them slips out, and nothing more goes in.
#pragma once

#include "engine/scene/component.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

using namespace engine;

class CustomActionAfterPlaceFloatingRack final : public Component, public ICustomActionAfterPlace {
 public:
    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)
};

}  // namespace game::Sandbox
