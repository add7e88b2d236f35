#include "game/painting/particle_auto_destruction.h"

#include <algorithm>

#include "engine/drawing/particle_system.h"
#include "engine/scene/scene_object.h"

namespace game {

COMPONENT(ParticleAutoDestruction, "ParticleAutoDestruction");

void ParticleAutoDestruction::OnFrame() {
    if (std::ranges::none_of(object().GetAllBelow<ParticleSystem>(), &ParticleSystem::playing))
        Destroy(&object());
}

}  // namespace game
