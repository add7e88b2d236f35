// The magic paper: a tap rolls it up or opens it, and each time it shows the next of three texts.
#pragma once

#include "engine/animation/animator.h"
#include "engine/animation/state_behaviour.h"
#include "game/sandbox/objects/sandbox_slot.h"

namespace game::Sandbox {

class CustomActionPaperTxt final : public Component {
 public:
    // Where it is tapped.
    Ref<SandboxSlot> slot;
    // Its bool "isIn" tells whether the paper is open.
    Ref<Animator> animator;

    FIELDS(slot, animator)

    void OnFirstFrame() override;
};

// Stands on the state in which the paper opens.
class PaperTxtAnimatorBehaviour final : public StateBehaviour {
 public:
    // The next text, from 1 to 3.
    int tuanIndex = 1;

    FIELDS(tuanIndex)

    void OnEnter(Animator& animator, const Controller::State& state, int layer) override;
};

}  // namespace game::Sandbox
