// How light it is on a page: what the sun and the lamps give together.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "game/sandbox/light/i_global_light_part.h"

namespace game::Sandbox {

using namespace engine;

class GlobalLight final : public Component {
 public:
    // That of the current scene; null when it has none.
    static GlobalLight* instance() { return instance_.get(); }

    // At deepest night, and by day.
    float _minIntensity = 0.5f, _maxIntensity = 1;
    // How much of what lies between them comes from the lamps, where there are any.
    float _lampIntensityRatio = 0.5f;
    // The colours of the world are multiplied by a mixture of these.
    Color _darkColor, _brightColor;

    FIELDS(_minIntensity, _maxIntensity, _lampIntensityRatio, _darkColor, _brightColor)

    Event<float> onLightIntensityChanged;

    void AddLight(IGlobalLightPart& part);
    // The light stays as it is until the next change.
    void RemoveLight(const IGlobalLightPart& part);

    float lightIntensity() const;
    // Colours the page, and tells all who follow the light.
    void UpdateLightIntensity();

    void OnCreate() override { instance_ = this; }
    // Pages without one are bright.
    void OnDestroy() override { Shine(Color()); }

 private:
    static void Shine(Color color);

    static inline Ref<GlobalLight> instance_;

    std::vector<Ref<IGlobalLightPart>> _globalLightParts;
};

}  // namespace game::Sandbox
