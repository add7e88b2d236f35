/*
 * Keeps waves drawn just in front of whoever swims in them, and removes them once that object is
 * gone. Setting the target also limits the mask to it.
 */
#include "game/sandbox/light/water_wave.h"

#include "engine/drawing/sprite_mask.h"
#include "game/sandbox/light/light_intensity_object.h"

namespace game::Sandbox {

COMPONENT(WaterWave, "Sandbox.WaterWave");

void WaterWave::OnCreate() { object().GetOrAdd<LightIntensityObject>(); }

void WaterWave::targetObj(SandboxObject& obj) {
    targetObj_ = obj;
    // Tells waves whose swimmer has gone from those that never had one: only the former are
    // destroyed.
    hadTarget_ = true;
    // Others in the water have their own.
    if (auto* mask = object().GetBelow<SpriteMask>()) mask->reach = obj.object();
    // Puts the drawing order right at once instead of a frame later.
    OnFrame();
}

void WaterWave::SetSize(Vec2 size) {
    // The width scales the whole object, the depth just the water below it, so each leaves the
    // other axis as it was.
    object().localScale({size.x, object().localScale().y});
    SceneObject& water = object().NeedPath("Water");
    water.localScale({water.localScale().x, size.y});
}

void WaterWave::OnFrame() {
    if (targetObj_) {
        Need<SortingGroup>().order(targetObj_->order() + 1);
    } else if (hadTarget_) {
        Destroy(&object());
    }
}

}  // namespace game::Sandbox
