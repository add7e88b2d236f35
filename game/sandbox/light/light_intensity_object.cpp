#include "game/sandbox/light/light_intensity_object.h"

#include "engine/scene/scene_object.h"
#include "game/sandbox/light/global_light.h"
#include "game/sandbox/light/i_light_intensity.h"

namespace game::Sandbox {

COMPONENT(LightIntensityObject, "Sandbox.LightIntensityObject");

void LightIntensityObject::OnFirstFrame() {
    GlobalLight* light = GlobalLight::instance();
    if (!light) return;
    for (ILightIntensity* each : object().GetAll<ILightIntensity>())
        each->InitializeLightIntensity(light->lightIntensity());
    light->onLightIntensityChanged.Add(this, [this](float intensity) {
        for (ILightIntensity* each : object().GetAll<ILightIntensity>())
            each->LightIntensityChanged(intensity);
    });
}

}  // namespace game::Sandbox
