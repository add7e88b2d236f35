#include "game/sandbox/light/global_light_part_lamp.h"

#include "engine/scene/scene_object.h"
#include "game/sandbox/light/global_light.h"
#include "game/sandbox/light/light_object.h"
#include "game/sandbox/light/sun_and_moon.h"
#include "game/sandbox/objects/interfaces.h"

namespace game::Sandbox {

COMPONENT(GlobalLightPartLamp, "Sandbox.GlobalLightPartLamp");

namespace {

void UpdateLight() {
    if (GlobalLight* light = GlobalLight::instance()) light->UpdateLightIntensity();
}

}  // namespace

float GlobalLightPartLamp::lightIntensity() const { return object().activeInScene() ? 1 : 0; }

void GlobalLightPartLamp::OnFirstFrame() {
    _light = Need<LightObject>();
    _lightFlicker = object().Get<IFlicker>();
    _initedColor = _light->color;
    if (GlobalLight* light = GlobalLight::instance()) {
        light->AddLight(*this);
        light->onLightIntensityChanged.Add(this, [this](float) { FollowDaylight(); });
    }
    FollowDaylight();
}

void GlobalLightPartLamp::OnEnable() { UpdateLight(); }
void GlobalLightPartLamp::OnDisable() { UpdateLight(); }

void GlobalLightPartLamp::OnDestroy() {
    if (GlobalLight* light = GlobalLight::instance()) light->RemoveLight(*this);
}

void GlobalLightPartLamp::FollowDaylight() {
    const float left = 1 - 0.9f * SunAndMoon::daylight();
    if (_lightFlicker) {
        _lightFlicker->intensity(left);
    } else {
        _light->color = _initedColor;
        _light->color.a *= left;
    }
}

}  // namespace game::Sandbox
