// For sprites that the light over the page changes enough.
#pragma once

#include "engine/scene/component.h"
#include "game/sandbox/light/i_light_intensity.h"

namespace game::Sandbox {

class ChangeSpriteRendererLightIntensity final : public engine::Component, public ILightIntensity {
 public:
    void InitializeLightIntensity(float) override {}
    void LightIntensityChanged(float) override {}
};

}  // namespace game::Sandbox
