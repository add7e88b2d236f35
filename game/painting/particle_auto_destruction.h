// Lets an effect go when all of its particles are gone.
#pragma once

#include "engine/scene/component.h"

namespace game {

using namespace engine;

struct ParticleAutoDestruction final : Component {
    void OnFrame() override;
};

}  // namespace game
