// The arms of a person swing while they are carried. Each has a ragdoll of its own, which turns the upper arm
// and what the hand reaches for.
#pragma once

#include "engine/animation/state_behaviour.h"
#include "game/characters/ragdoll/skeleton_ragdoll.h"

namespace engine {
class Animator;
}

namespace game::Characters {

class FreeSkeletonsRagdollNpc2D final : public SkeletonRagdoll {
 public:
    // What the hand reaches for: a bone, and what draws the arm to it, bear the same name.
    std::string ikBoneName;
    // While one of these is true in the animator, the arm has something else to do.
    std::vector<std::string> stopParametersNames;

    MORE_FIELDS(SkeletonRagdoll, ikBoneName, stopParametersNames)

    // From the pick-up until the person has been put down.
    void Work();
    void Settle();

    // Lets the hand reach for its aim (1), or gives that up (0), in about so many seconds.
    void Reach(float endValue, float dur, float delay = 0);

    void Remove() override;

    void OnFirstFrame() override;
    void OnFrame() override;

 protected:
    void UpdateSpineSkeleton() override;

 private:
    // Begins to swing; first waits until the person hangs upright in the air.
    Routine Apply(bool isWaitingDrag);
    // Goes on until the arm hangs still.
    Routine WaitUntilStopped();
    Routine MixChangeGradually(float endValue, float dur, float delay);

    bool isBlocked() const;
    bool isHanging() const;
    // Do they sleep or sit, so that the arms lie somewhere else?
    bool isResting() const;
    // Are they still being moved, by a finger or by their own fall?
    bool isMoving() const;
    Animator& animator() const;
    Skeleton::Ik* ik() const { return body().skeleton().FindIk(ikBoneName); }
    // Puts the arm back to where it was before anybody moved it.
    void PutBack();

    bool isWorking_ = false;
    Vec2 startPos_{0, 0};
    RoutineHandle applying_, stopping_, mixCor_;
};

// Lets all ragdolls of a person work while the animator is in its state.
class RagdollBehaviour final : public StateBehaviour {
 public:
    void OnEnter(Animator& animator, const Controller::State& state, int layer) override;
    void OnExit(Animator& animator, const Controller::State& state, int layer) override;
};

}  // namespace game::Characters
