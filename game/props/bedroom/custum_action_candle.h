// A candle goes out in water.
#pragma once

#include "engine/scene/component.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

using namespace engine;

// Below it, "Light" switches between the flame "On" and the smoke "Off".
class CustumActionCandle final : public Component, public ICustomActionAfterPlaceFishtank {
 public:
    HEARS(StartCustomActionAfterPlaceFishtank)
};

}  // namespace game::Sandbox
