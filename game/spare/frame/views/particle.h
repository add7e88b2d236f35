// An effect of the world that comes and goes like any view. Whoever makes one gives it a loader.
#pragma once

#include "game/frame/views/controller.h"

namespace game {

using namespace engine;

class Particle final : public Framework::ObjectBase<Particle> {
 public:
    void PlayParticle();
    void StopParticle();
    // Goes by itself after so many seconds.
    void DelayDismiss(float delay);

 private:
    void Initialize() override;
};

}  // namespace game
