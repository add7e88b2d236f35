// What happens in the states of the map's animators, beside what is seen.
#pragma once

#include "engine/animation/state_behaviour.h"

namespace game {

using namespace engine;

// Takes "aniInt" back in what it has led to, so that this is shown once.
class ShowBehaviour final : public StateBehaviour {
 public:
    void OnEnter(Animator& animator, const Controller::State& state, int layer) override;
};

// Lets something happen now and then, while its state goes on.
class IdleBehaviour : public StateBehaviour {
 public:
    void OnEnter(Animator& animator, const Controller::State& state, int layer) override;
    void OnUpdate(Animator& animator, const Controller::State& state, int layer) override;

 protected:
    IdleBehaviour(const char* parameter, float interval) : parameter_(parameter), interval_(interval) {}

    // What the parameter becomes.
    virtual int Next() const { return 1; }

 private:
    const char* const parameter_;
    // Seconds from one time to the next, and since the last one.
    const float interval_;
    float count = 0;
};

// It jumps out of the water.
class FishIdleBehaviour final : public IdleBehaviour {
 public:
    FishIdleBehaviour() : IdleBehaviour("jump", 3) {}
};

// It croaks, or it hops.
class FrogBehaviour final : public IdleBehaviour {
 public:
    FrogBehaviour() : IdleBehaviour("aniNum", 3) {}

 private:
    int Next() const override;
};

// The bees swarm out.
class HoneycombBehaviour final : public IdleBehaviour {
 public:
    HoneycombBehaviour() : IdleBehaviour("playAni", 5) {}
};

}  // namespace game
