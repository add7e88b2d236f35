// The fish tank: who is put into it breathes bubbles and sways in the water.
#pragma once

#include "game/props/common/bobbing.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

class CustomActionAfterPlaceFishtank final : public Component, public ICustomActionAfterPlace {
 public:
    void OnFrame() override { bobbing_.Step(Need<SandboxObject>(), true); }
    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)

 private:
    Bobbing bobbing_;
};

}  // namespace game::Sandbox
