#include "game/sandbox/light/global_light.h"

#include <algorithm>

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
    // What all suns give together, and all lamps, and how many there are.
    float sum[2] = {0, 0}, count[2] = {0, 0};
    for (const Ref<IGlobalLightPart>& part : _globalLightParts) {
        if (!part) continue;
        sum[part->isSunAndMoon()] += part->lightIntensity();
        count[part->isSunAndMoon()]++;
    }
    const float lamps = count[0] > 0 ? _lampIntensityRatio : 0;
    const float share =
        lamps * sum[0] / std::max(count[0], 1.0f) + (1 - lamps) * sum[1] / std::max(count[1], 1.0f);
    return _minIntensity + (_maxIntensity - _minIntensity) * share;
}

void GlobalLight::UpdateLightIntensity() {
    const float intensity = lightIntensity(), range = _maxIntensity - _minIntensity;
    const float part = range == 0 ? 0 : std::clamp((intensity - _minIntensity) / range, 0.0f, 1.0f);
    if (Light2DRenderFeature* light = Light2DRenderFeature::Instance()) {
        Color color = Mix(_darkColor, _brightColor, part);
        color.a = light->globalLightColor().a;
        light->globalLightColor(color);
    }
    onLightIntensityChanged(intensity);
}

}  // namespace game::Sandbox
