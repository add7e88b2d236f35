#include "game/props/common/light_flicker_custom.h"

#include "engine/base/random.h"
#include "engine/scene/scene_object.h"

namespace game {

COMPONENT(LightFlickerCustom, "PAVEN.Light2D.LightFlickerCustom");

void LightFlickerCustom::OnFirstFrame() {
    lightSource_ = Need<LightObject>();
    lightAlpha_ = lightSource_->color.a;
}

void LightFlickerCustom::OnFrame() {
    if (timer_.GetMillisecs() <= 1000 / flickersPerSecond) return;
    lightSource_->color.a = (lightAlpha_ + Random::Float(flickerRangeMin, flickerRangeMax)) * intensity_;
    timer_.Reset();
}

}  // namespace game
