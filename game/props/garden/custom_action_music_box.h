// Notes fly out of the garden's music box, others for each tune.
#pragma once

#include <string_view>

#include "engine/scene/scene_object.h"

namespace game::Sandbox {

using namespace engine;

class CustomActionMusicBox final : public Component {
 public:
    void PlayParticle1() { Play("Particles/Prefabs/P004Garden/P004_MusicBox001.prefab"); }
    void PlayParticle2() { Play("Particles/Prefabs/P004Garden/P004_MusicBox002.prefab"); }
    void StopParticle();

    FIELDS(PlayParticle1, PlayParticle2, StopParticle)

 private:
    void Play(std::string_view effect);

    Ref<SceneObject> _lastParticleObject;
};

}  // namespace game::Sandbox
