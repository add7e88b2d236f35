/*
 * Blends the colours of the sky between a day and a night material. OnCreate loads both and gives
 * the renderer a copy to change, and FollowDaylight refills that copy whenever the light is first
 * told or changes. The strength passed to those callbacks is ignored: the share of the day comes
 * from SunAndMoon.
 */
#include "game/sandbox/light/sky.h"

#include "engine/scene/scene_object.h"
#include "game/frame/helpers/utilities.h"
#include "game/sandbox/light/light_intensity_object.h"
#include "game/sandbox/light/sun_and_moon.h"
#include "game/sandbox/objects/sandbox_world.h"

namespace game::Sandbox {

COMPONENT(Sky, "Sandbox.Sky");

namespace {

Ref<Material> LoadSkybox(const std::string& path) {
    const Ref<Material> material = Utilities::LoadByRelativePath<Material>(path);
    material->shader("PAVEN/URP/Skybox2D_Direction_Gradient_Colors");
    return material;
}

}  // namespace

void Sky::OnCreate() {
    _daySkyboxMat = LoadSkybox(SpecialMatPath.empty() ? "Materials/Skybox/Skybox_Day.mat" : SpecialMatPath);
    _nightSkyboxMat = LoadSkybox("Materials/Skybox/Skybox_Night.mat");
    _skyMeshRenderer = object().NeedBelow<MeshRenderer>(Search::InactiveToo);
    // The copy keeps the day material as it was loaded. If the mix were written into that, the
    // next one would start from colours that are already mixed.
    _skyMeshRenderer->materials = {_daySkyboxMat->Copy()};
}

void Sky::OnFirstFrame() {
    object().GetOrAdd<LightIntensityObject>();
    // The sprite is scaled by the size of the world's bounds: a world of 40 by 12 gives a scale of
    // 40 by 12. Without a world it keeps its own.
    if (const SandboxWorld* world = SandboxWorld::instance())
        object().NeedBelow("Sprite").localScale(BoundsOf(world->worldCorners()).size());
}

// With daylight at 0 the night colours show, at 1 those of the day, and at 0.5 an even mix of
// both.
void Sky::FollowDaylight() {
    Material& shown = *_skyMeshRenderer->materials[0];
    for (const char* name : {"_C1", "_C2", "_C3", "_C4"}) {
        Color color =
            Mix(_nightSkyboxMat->GetColor(name), _daySkyboxMat->GetColor(name), SunAndMoon::daylight());
        // The sky stays opaque, whatever alpha the two materials hold.
        color.a = 1;
        shown.Set(name, color);
    }
}

}  // namespace game::Sandbox
