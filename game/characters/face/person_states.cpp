/*
 * Ties the states of an animator to the person who owns it. While a state runs, the arms' heights
 * and layer weights follow what the hands hold; when one is entered or left, the person learns
 * whether they stand around, the request that started it is cleared, and their place among those
 * showing off is given back.
 */
#include "game/characters/face/person_states.h"

#include <cmath>

#include "engine/animation/animator.h"
#include "engine/base/clock.h"
#include "game/characters/face/anim_state_enum.h"
#include "game/characters/face/animator_deployer.h"
#include "game/characters/face/animator_hash_ids.h"
#include "game/characters/face/animator_manager.h"
#include "game/characters/people/deployers_generator.h"

namespace game::Characters {

STATE_BEHAVIOUR(AnimatorBaseBehaviour, "AnimatorBaseBehaviour");
STATE_BEHAVIOUR(AniInBehaviour, "AniInBehaviour");
STATE_BEHAVIOUR(StateBaseBehaviour, "StateBaseBehaviour");
STATE_BEHAVIOUR(StateAniPlayOnceBehaviour, "StateAniPlayOnceBehaviour");

namespace {

// Null when the animator's object has no generator, or the generator has no deployer, so callers
// have to check.
AnimatorDeployer* PersonOf(const Animator& animator) {
    const auto* generator = animator.object().Get<DeployersGenerator>();
    return generator ? generator->animatorDeployer() : nullptr;
}

}  // namespace

void AnimatorBaseBehaviour::OnUpdate(Animator& animator, const Controller::State&, int) {
    constexpr int leftLayer = 2, rightLayer = 3;
    const auto raise = [&](uint32_t isTaking, uint32_t height, int layer) {
        const float target = animator.GetBool(isTaking) ? 1 : 0, now = animator.GetFloat(height);
        // Damping takes only a part of the way each time, so the last hundredth is skipped: at
        // 0.995 with a target of 1, the height becomes exactly 1.
        if (std::abs(target - now) > 0.01f) {
            animator.SetFloat(height, target, dampTime, Clock::Delta());
        } else {
            animator.SetFloat(height, target);
        }
        // This is the height read before the step above, so the layer's weight follows one update
        // behind.
        animator.weight(layer, now);
    };
    raise(AnimatorHashIDs::handLTakingBool, AnimatorHashIDs::handLFloat, leftLayer);
    raise(AnimatorHashIDs::handRTakingBool, AnimatorHashIDs::handRFloat, rightLayer);
}

void AniInBehaviour::OnUpdate(Animator& animator, const Controller::State&, int) {
    animator.SetFloat(AnimatorHashIDs::handLFloat, 0.5f);
}

void StateBaseBehaviour::OnEnter(Animator& animator, const Controller::State& state, int) {
    // Entering any other state that has this behaviour ends the standing around.
    if (AnimatorDeployer* person = PersonOf(animator)) person->OnStandby = state.name == "aniIdle";
}

void StateAniPlayOnceBehaviour::OnEnter(Animator& animator, const Controller::State& state, int layer) {
    StateBaseBehaviour::OnEnter(animator, state, layer);
    // The request is used up on entry; left standing, it could start the same state again.
    animator.SetInt(AnimatorHashIDs::bodyInt, AnimStateEnum::Idle);
}

void StateAniPlayOnceBehaviour::OnExit(Animator& animator, const Controller::State& state, int) {
    // Only the states for showing off hold a place in the manager's list, and leaving one frees
    // it, however it was left.
    if (!state.name.starts_with("aniShow")) return;
    const AnimatorDeployer* person = PersonOf(animator);
    if (const auto manager = AnimatorManager::Instance(); manager && person) manager->EndShow(*person);
}

}  // namespace game::Characters
