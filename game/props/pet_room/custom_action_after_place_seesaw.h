// A seesaw that tips to the heavier side.
#pragma once

#include "engine/motion/tween.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustomActionAfterPlaceSeesaw final : public Component, public ICustomActionAfterPlace {
 public:
    enum SeesawState { Middle, Left, Right };

    float slopeAngle = 15, animationDuration = 0.5f;
    // What turns, and its picture.
    Ref<SceneObject> board, boardGraph;
    Ref<SandboxSlot> leftSlot, rightSlot;

    FIELDS(slopeAngle, animationDuration, board, boardGraph, leftSlot, rightSlot)

    SeesawState Weigh() const;
    static int Weigh(const SandboxSlot& slot);
    void SetSeesawState(SeesawState state);

    void StartCustomActionAfterPlace(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override {
        SetSeesawState(Weigh());
    }
    void EndCustomActionAfterPlace(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override {
        SetSeesawState(Weigh());
    }

 private:
    Tween turning_;
};

}  // namespace game::Sandbox
