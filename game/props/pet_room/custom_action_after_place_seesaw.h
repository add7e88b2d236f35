// A seesaw that tips to the heavier side.
#pragma once

#include "engine/drawing/text_renderer.h"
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
    // Tell the weights to those who make the room; a child doesn't see them.
    Ref<TextRenderer> leftText, rightText;

    FIELDS(slopeAngle, animationDuration, board, boardGraph, leftSlot, rightSlot, leftText, rightText)

    SeesawState Weigh() const;
    static int Weigh(const SandboxSlot& slot);
    void SetSeesawState(SeesawState state);
    static void SetText(TextRenderer* text, int weight);

    void OnFirstFrame() override;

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
