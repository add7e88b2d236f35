// The stand in which the broom rests. Whoever sits on the broom has to get off.
#pragma once

#include "engine/scene/component.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

using namespace engine;

class CustomActionAfterPlaceBroomContainer final : public Component, public ICustomActionAfterPlace {
 public:
    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)
};

}  // namespace game::Sandbox
