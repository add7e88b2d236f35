// The sky over a whole world, which changes its colours in the evening and in the morning.
#pragma once

#include <string>

#include "engine/drawing/material.h"
#include "engine/drawing/mesh_renderer.h"
#include "engine/scene/component.h"
#include "game/sandbox/light/i_light_intensity.h"

namespace game::Sandbox {

using namespace engine;

class Sky final : public Component, public ILightIntensity {
 public:
    // Of its colours by day, where they are special.
    std::string SpecialMatPath;

    FIELDS(SpecialMatPath)

    void OnCreate() override;
    void OnFirstFrame() override;
    void InitializeLightIntensity(float) override { FollowDaylight(); }
    void LightIntensityChanged(float) override { FollowDaylight(); }

 private:
    void FollowDaylight();

    Ref<Material> _daySkyboxMat, _nightSkyboxMat;
    Ref<MeshRenderer> _skyMeshRenderer;
};

}  // namespace game::Sandbox
