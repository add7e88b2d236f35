// Something that looks different by day and by night. A LightIntensityObject beside it tells it.
#pragma once

namespace game::Sandbox {

class ILightIntensity {
 public:
    virtual ~ILightIntensity() = default;
    virtual void InitializeLightIntensity(float intensity) = 0;
    virtual void LightIntensityChanged(float intensity) = 0;
};

}  // namespace game::Sandbox
