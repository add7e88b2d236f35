#include "game/sandbox/light/global_light.h"

#include <algorithm>
#include <cmath>

#include "game/sandbox/light/light_2d_render_feature.h"

namespace game::Sandbox {

COMPONENT(GlobalLight, "Sandbox.GlobalLight");

void GlobalLight::AddLight(IGlobalLightPart& part) {
    _globalLightParts.emplace_back(part);
    UpdateLightIntensity();
}

void GlobalLight::RemoveLight(const IGlobalLightPart& part) {
    std::erase_if(_globalLightParts, [&](const auto& each) { return !each || each.get() == &part; });
}

float GlobalLight::lightIntensity() const {
    struct Kind {
        float sum = 0, count = 0;
        float average() const { return count > 0 ? sum / count : 0; }
    } suns, lamps;
    for (const Ref<IGlobalLightPart>& part : _globalLightParts) {
        if (!part) continue;
        Kind& kind = part->isSunAndMoon() ? suns : lamps;
        kind.sum += part->lightIntensity();
        kind.count++;
    }
    const float ratio = lamps.count > 0 ? _lampIntensityRatio : 0;
    return std::lerp(_minIntensity, _maxIntensity, (1 - ratio) * suns.average() + ratio * lamps.average());
}

void GlobalLight::UpdateLightIntensity() {
    const float intensity = lightIntensity(), range = _maxIntensity - _minIntensity;
    const float part = range == 0 ? 0 : std::clamp((intensity - _minIntensity) / range, 0.0f, 1.0f);
    Shine(Mix(_darkColor, _brightColor, part));
    onLightIntensityChanged(intensity);
}

void GlobalLight::Shine(Color color) {
    Light2DRenderFeature* light = Light2DRenderFeature::Instance();
    if (!light) return;
    color.a = light->globalLightColor().a;
    light->globalLightColor(color);
}

}  // namespace game::Sandbox
