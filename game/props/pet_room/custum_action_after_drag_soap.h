// Soap: a pet over which it is rubbed is covered with bubbles.
#pragma once

#include "engine/drawing/particle_system.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustumActionAfterDragSoap final : public Component, public ICustomActionContact {
 public:
    // Its own bubbles. The pet gets the same.
    Ref<ParticleSystem> bubbleParticle;

    FIELDS(bubbleParticle)

    HEARS(EnterCustomActionContact)
    HEARS(EndCustomActionContact)

    void PlayParticle(const SandboxSlot& receiver) const;
    void StopParticle(const SandboxSlot& receiver) const;
};

}  // namespace game::Sandbox
