// A bathtub: foam wells up around who sits down in it.
#pragma once

#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustumActionAfterSwimmingBathtub final : public Component, public ICustomActionAfterSwimming {
 public:
    HEARS(StartCustomActionAfterSwimming)
};

}  // namespace game::Sandbox
