// A lamp that lights up a page by night, and hardly shines by day. Its light is a LightObject beside it.
#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "game/sandbox/light/i_global_light_part.h"

namespace game {
class LightObject;
}

namespace game::Sandbox {

using namespace engine;

class IFlicker;

class GlobalLightPartLamp final : public Component, public IGlobalLightPart {
 public:
    // Is it on?
    float lightIntensity() const override;
    bool isSunAndMoon() const override { return false; }

    void OnEnable() override;
    void OnFirstFrame() override;
    void OnDisable() override;
    void OnDestroy() override;

 private:
    void FollowDaylight();

    Ref<LightObject> _light;
    // The light that it began with.
    Color _initedColor;
    // Null when it shines steadily.
    Ref<IFlicker> _lightFlicker;
};

}  // namespace game::Sandbox
