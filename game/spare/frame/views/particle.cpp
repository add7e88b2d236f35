/*
 * Starts the particle systems below its target, inactive ones included, as soon as the view is
 * initialized. It can be played and stopped again later, or dismissed after a delay.
 */
#include "game/spare/frame/views/particle.h"

#include "engine/drawing/particle_system.h"
#include "engine/motion/sequence.h"
#include "engine/scene/scene_object.h"

namespace game {

void Particle::Initialize() {
    IController::Initialize();
    PlayParticle();
}

void Particle::PlayParticle() {
    for (ParticleSystem* system : target()->GetAllBelow<ParticleSystem>(Search::InactiveToo)) system->Play();
}

void Particle::StopParticle() {
    for (ParticleSystem* system : target()->GetAllBelow<ParticleSystem>(Search::InactiveToo)) system->Stop();
}

void Particle::DelayDismiss(float delay) {
    // The callback holds a shared pointer, so the view still exists when the wait is over, even if
    // everyone else has let go of it.
    Sequence().Wait(delay).Call([self = shared_from_this()] { self->Dismiss(); });
}

}  // namespace game
