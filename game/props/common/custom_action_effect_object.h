// A thing that sparkles while it is carried.
#pragma once

#include "engine/drawing/particle_system.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

using namespace engine;

class CustomActionEffectObject final : public Component, public ICustomActionDrag {
 public:
    Ref<ParticleSystem> holdParticle;

    FIELDS(holdParticle)

    HEARS(StartCustomActionDrag)
    HEARS(EndCustomActionDrag)
};

}  // namespace game::Sandbox
