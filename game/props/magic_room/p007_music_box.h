// Notes rise from the magic room's music box, others for each of its two tunes.
#pragma once

#include "engine/scene/scene_object.h"

namespace game::Sandbox {

using namespace engine;

class P007MusicBox final : public Component {
 public:
    // Where they come from.
    Ref<SceneObject> particleTF;

    // Called by its looks.
    void PlayParticleOfBgm01();
    void PlayParticleOfBgm02();
    void StopParticleOfBgm();

    FIELDS(particleTF, PlayParticleOfBgm01, PlayParticleOfBgm02, StopParticleOfBgm)
};

}  // namespace game::Sandbox
