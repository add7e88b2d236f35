// A cloud. Where day and night come by turns it becomes dark and light with them; elsewhere it drifts over
// the sky, and comes in again on the other side.
#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "game/sandbox/light/i_light_intensity.h"

namespace game::Sandbox {

using namespace engine;

class Cloud final : public Component, public ILightIntensity {
 public:
    // In units a second.
    float speed = 0.2f;
    // How far from the middle nobody sees it any more.
    float outOfSight = 15.5f;
    Color _darkColor{0, 0, 0, 1}, _brightColor;

    FIELDS(speed, outOfSight, _darkColor, _brightColor)

    void OnFirstFrame() override;
    void OnFrame() override;
    void InitializeLightIntensity(float) override { FollowDaylight(); }
    void LightIntensityChanged(float) override { FollowDaylight(); }

 private:
    void FollowDaylight();
};

}  // namespace game::Sandbox
