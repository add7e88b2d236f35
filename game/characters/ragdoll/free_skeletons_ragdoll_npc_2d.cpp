#include "game/characters/ragdoll/free_skeletons_ragdoll_npc_2d.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>

#include "engine/animation/animator.h"
#include "engine/base/clock.h"
#include "game/characters/face/anim_state_enum.h"
#include "game/characters/face/animator_deployer.h"
#include "game/characters/face/animator_hash_ids.h"
#include "game/characters/people/deployers_generator.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Characters {

COMPONENT(FreeSkeletonsRagdollNpc2D, "Characters.FreeSkeletonsRagdollNpc2D");
STATE_BEHAVIOUR(RagdollBehaviour, "RagdollBehaviour");

Animator& FreeSkeletonsRagdollNpc2D::animator() const { return Need<Animator>(); }

void FreeSkeletonsRagdollNpc2D::OnFirstFrame() {
    const auto remember = [this] {
        if (const Skeleton::Bone* target = body().skeleton().FindBone(ikBoneName))
            startPos_ = target->position;
    };
    remember();
    body().onRebuilt.Add(this, remember);
    if (applyOnStart) Restart(applying_, Apply(true));
}

void FreeSkeletonsRagdollNpc2D::OnFrame() {
    // First, as velocity() is measured there.
    SkeletonRagdoll::OnFrame();
    const auto* generator = object().Get<DeployersGenerator>();
    const AnimatorDeployer* face = generator ? generator->animatorDeployer() : nullptr;
    if (!face || !face->isSleeping() || (!IsActive() && !applying_.running())) return;
    StopRoutines();
    Remove();
    // Remove may have begun a fade through Reach. It is ended here, because somebody asleep gets
    // the mix of 0 at once.
    StopRoutines();
    if (Skeleton::Ik* reach = ik()) reach->mix = 0;
    PutBack();
}

void FreeSkeletonsRagdollNpc2D::Work() {
    // A blocked arm leaves isWorking_ false, so the Settle that follows has nothing to wind down.
    if (isWorking_ || isBlocked()) return;
    isWorking_ = true;
    stopping_.Stop();
    Restart(applying_, Apply(true));
}

void FreeSkeletonsRagdollNpc2D::Settle() {
    applying_.Stop();
    if (std::exchange(isWorking_, false)) Restart(stopping_, WaitUntilStopped());
}

bool FreeSkeletonsRagdollNpc2D::isBlocked() const {
    return std::ranges::any_of(stopParametersNames,
                               [&](const std::string& name) { return animator().GetBool(name); });
}

bool FreeSkeletonsRagdollNpc2D::isHanging() const {
    return std::abs(object().parent()->localRotation()) <= 0.01f && animator().IsIn("aniDrag") &&
           !animator().IsChanging();
}

bool FreeSkeletonsRagdollNpc2D::isResting() const {
    return animator().GetInt(AnimatorHashIDs::mouthInt) == AnimStateEnum::Sleep ||
           animator().GetBool(AnimatorHashIDs::sittingBool);
}

bool FreeSkeletonsRagdollNpc2D::isMoving() const {
    const auto* slot = object().Get<Sandbox::SandboxSlot>();
    const Sandbox::SandboxObject* person = slot ? slot->sandboxObject() : nullptr;
    const bool isHeld =
        person && person->belongSlot && person->belongSlot->sandboxObject()->configs.drag.isGiver;
    // velocity() is a distance for one frame, not for a second: a step of 0.15 already counts as
    // still.
    return glm::length(velocity()) > 0.2f && !isResting() && !isHeld;
}

Routine FreeSkeletonsRagdollNpc2D::Apply(bool isWaitingDrag) {
    while (isWaitingDrag && !isHanging()) co_await NextFrame();
    // Somebody caught again before their arms were still starts afresh.
    SkeletonRagdoll::Remove();
    SceneObject* arm = CreateBoneProxies(startingBoneName, pivot());
    if (!arm) co_return;
    CreateBoneProxies(ikBoneName, arm);
    Swing<FreeBonesJointNpc2D>();
    Reach(1, 0.2f);
}

void FreeSkeletonsRagdollNpc2D::UpdateSpineSkeleton() {
    // Shoulders sway with the body, and what the hands reach for does, too.
    if (const Ref<SceneObject>& arm = boneTable.front().object)
        arm->worldPosition(body().placement().Apply(StartingBone()->worldPosition()));
    SkeletonRagdoll::UpdateSpineSkeleton();
}

void FreeSkeletonsRagdollNpc2D::Remove() {
    // Asked before the base's Remove, which sets isActive_ to false.
    if (IsActive() && running()) Reach(0, 0.2f);
    SkeletonRagdoll::Remove();
}

Routine FreeSkeletonsRagdollNpc2D::WaitUntilStopped() {
    while (isMoving()) co_await NextFrame();
    Remove();
    while (ik() && ik()->mix > 0.1f && !isResting()) co_await NextFrame();
    // Below 0.1 the rest of the fade is skipped, and the aim can go back without drawing the arm
    // along. The fade in mixCor_ then finds its end value reached and finishes.
    if (Skeleton::Ik* reach = ik()) reach->mix = 0;
    PutBack();
}

void FreeSkeletonsRagdollNpc2D::Reach(float endValue, float dur, float delay) {
    Restart(mixCor_, MixChangeGradually(endValue, dur, delay));
}

Routine FreeSkeletonsRagdollNpc2D::MixChangeGradually(float endValue, float dur, float delay) {
    if (delay > 0) co_await Seconds(delay);
    for (Skeleton::Ik* reach; (reach = ik()) != nullptr && std::abs(reach->mix - endValue) > 0.01f;) {
        // Each frame takes a share of what is left, so dur is a pace and not an end. With 60
        // frames a second and 0.2 the share is 1/12, and going from 1 to below 0.1 takes 27
        // frames, about 0.45 seconds.
        reach->mix += (endValue - reach->mix) * std::clamp(Clock::Delta() / dur, 0.0f, 1.0f);
        co_await NextFrame();
    }
    if (Skeleton::Ik* reach = ik()) reach->mix = endValue;
}

void FreeSkeletonsRagdollNpc2D::PutBack() {
    if (Skeleton::Bone* target = body().skeleton().FindBone(ikBoneName)) target->position = startPos_;
}

// --- When it is time

void RagdollBehaviour::OnEnter(Animator& animator, const Controller::State&, int) {
    for (FreeSkeletonsRagdollNpc2D* each : animator.object().GetAll<FreeSkeletonsRagdollNpc2D>())
        each->Work();
}

void RagdollBehaviour::OnExit(Animator& animator, const Controller::State&, int) {
    // Carried on: the arms go on swinging in the next state.
    if (animator.GetInt(AnimatorHashIDs::bodyInt) == AnimStateEnum::Drag) return;
    for (FreeSkeletonsRagdollNpc2D* each : animator.object().GetAll<FreeSkeletonsRagdollNpc2D>())
        each->Settle();
}

}  // namespace game::Characters
