// A flame: the light beside it trembles.
#pragma once

#include "engine/scene/component.h"
#include "game/sandbox/light/light_object.h"
#include "game/sandbox/light/timer_helper.h"
#include "game/sandbox/objects/interfaces.h"

namespace game {

class LightFlickerCustom final : public Component, public Sandbox::IFlicker {
 public:
    float flickersPerSecond = 15;
    // How much weaker or stronger it becomes.
    float flickerRangeMin = -0.1f, flickerRangeMax = 0.1f;

    FIELDS(flickersPerSecond, flickerRangeMin, flickerRangeMax)

    // What daylight leaves of it, from 0 to 1.
    void intensity(float value) override { intensity_ = value; }

    void OnFirstFrame() override;
    void OnFrame() override;

 private:
    Ref<LightObject> lightSource_;
    float lightAlpha_ = 1, intensity_ = 1;
    TimerHelper timer_;
};

}  // namespace game
