/*
 * Steers animators through int parameters. An idle state counts the seconds spent in it and, after
 * each interval, sets its parameter to what Next gives; entering the state sets it back to 0.
 */
#include "game/props/main_map/idle_behaviours.h"

#include "engine/animation/animator.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"

namespace game {

STATE_BEHAVIOUR(ShowBehaviour, "ShowBehaviour");
STATE_BEHAVIOUR(FishIdleBehaviour, "FishIdleBehaviour");
STATE_BEHAVIOUR(FrogBehaviour, "FrogBehaviour");
STATE_BEHAVIOUR(HoneycombBehaviour, "HoneycombBehaviour");

void ShowBehaviour::OnEnter(Animator& animator, const Controller::State& /*state*/, int /*layer*/) {
    animator.SetInt("aniInt", 0);
}

void IdleBehaviour::OnEnter(Animator& animator, const Controller::State& /*state*/, int /*layer*/) {
    animator.SetInt(parameter_, 0);
    // Time left over from an earlier stay would bring the next move too soon.
    count = 0;
}

void IdleBehaviour::OnUpdate(Animator& animator, const Controller::State& /*state*/, int /*layer*/) {
    count += static_cast<float>(Clock::Delta());
    if (count < interval_) return;
    animator.SetInt(parameter_, Next());
    // If the state goes on, a whole interval passes before the next value; what ran over is
    // dropped.
    count = 0;
}

int FrogBehaviour::Next() const { return Random::Int(1, 3); }

}  // namespace game
