#include "game/props/common/drink_data.h"

#include "engine/base/clock.h"

namespace game {

COMPONENT(DrinkData, "DrinkData");

void DrinkData::OnFirstFrame() {
    if (!liquid) return;
    constexpr float usualSurface = 0.233f;
    Material& material = liquid->material();
    material.Set("_Progress", MaxProgress);
    material.Set("_Color1", currentcolor);
    material.Set("_Color0", sufacecolor);
    material.Set("_TopSaturate", TopSaturate);
    material.Set("_UpSize", UpSize > 0 ? UpSize : usualSurface);
}

void DrinkData::OnFrame() {
    if (liquid) KeepLevel(liquid->material(), object());
}

void DrinkData::KeepLevel(Material& liquid, const SceneObject& holder) {
    if (Clock::Frame() % 5 != 0) return;
    const float angle = -holder.localRotation();
    if (liquid.GetFloat("_Angle") != angle) liquid.Set("_Angle", angle);
}

}  // namespace game
