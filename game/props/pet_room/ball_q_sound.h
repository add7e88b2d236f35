// How the pet room's ball sounds in a state of its animator: it bounces on the floor, and splashes in water.
#pragma once

#include "engine/animation/state_behaviour.h"
#include "engine/scene/scene_object.h"

namespace game {

using namespace engine;

class BallQSound final : public StateBehaviour {
 public:
    void OnEnter(Animator& animator, const Controller::State& state, int layer) override;
};

}  // namespace game
