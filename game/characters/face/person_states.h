// What happens in the states of people's animators, beside what is seen.
#pragma once

#include "engine/animation/state_behaviour.h"

namespace game::Characters {

using namespace engine;

// Lets arms come up for what their hands hold, and go down again.
class AnimatorBaseBehaviour final : public StateBehaviour {
 public:
    // About how long that takes, in seconds.
    float dampTime = 0.1f;

    FIELDS(dampTime)

    void OnUpdate(Animator& animator, const Controller::State& state, int layer) override;
};

// Holds the arms half way up while somebody lands.
class AniInBehaviour final : public StateBehaviour {
 public:
    void OnUpdate(Animator& animator, const Controller::State& state, int layer) override;
};

// Tells the person whether they stand around.
class StateBaseBehaviour : public StateBehaviour {
 public:
    void OnEnter(Animator& animator, const Controller::State& state, int layer) override;
};

// Something that is done once for each time that it is asked for.
class StateAniPlayOnceBehaviour final : public StateBaseBehaviour {
 public:
    void OnEnter(Animator& animator, const Controller::State& state, int layer) override;
    void OnExit(Animator& animator, const Controller::State& state, int layer) override;
};

}  // namespace game::Characters
