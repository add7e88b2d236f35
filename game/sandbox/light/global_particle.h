// The weather over a whole page: one effect at a time.
#pragma once

#include <string>

#include "engine/scene/component.h"

namespace game::Sandbox {

using namespace engine;

class GlobalParticle final : public Component {
 public:
    // That of the current scene; null when it has none.
    static GlobalParticle* instance() { return instance_.get(); }

    // Plays the effect of a template, in place of the one before, until it is stopped.
    void PlayParticle(const std::string& path);
    void StopParticle();
    // Empty while there is none.
    const std::string& playingParticlePath() const { return _playingParticlePath; }

    void OnCreate() override { instance_ = this; }

 private:
    static inline Ref<GlobalParticle> instance_;

    std::string _playingParticlePath;
    Ref<SceneObject> _lastParticleObject;
};

}  // namespace game::Sandbox
