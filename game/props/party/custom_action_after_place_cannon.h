// The party's cannon: balls become fireworks, and everything else comes back in black smoke.
#pragma once

#include <string>

#include "engine/drawing/mesh_renderer.h"
#include "engine/skeleton/skeleton_player.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game {

using namespace engine;

class CustomActionAfterPlaceCannon final : public Component, public Sandbox::ICustomActionAfterPlace {
 public:
    // Its light, and what that is drawn with.
    Ref<MeshRenderer> lightMeshRenderer;
    Ref<Material> lightMat;
    Ref<SkeletonPlayer> skeletonAnimation;
    Ref<SceneObject> BlackSmoke, soundsTF;
    std::string successSoundEventName, failSoundEventName, cannonballSoundEventName, fireworkSoundEventName;

    FIELDS(lightMeshRenderer, lightMat, skeletonAnimation, BlackSmoke, soundsTF, successSoundEventName,
           failSoundEventName, cannonballSoundEventName, fireworkSoundEventName)

    // In seconds.
    float GetAniamtionDuration(std::string_view aniname) const;

    void OnFirstFrame() override;
    HEARS(StartCustomActionAfterPlace)

 private:
    Routine Fire(Ref<Sandbox::SandboxSlot> barrel, Ref<Sandbox::SandboxObject> load);
    // Plays it once, and waits as long as it lasts.
    Routine Play(std::string animation) const;
    void PlaySound(std::string_view name) const;
};

}  // namespace game
