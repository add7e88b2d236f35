// Fades a part of the interface as a whole, or closes it to fingers.
#pragma once

#include "engine/motion/fadable.h"
#include "engine/scene/component.h"

namespace engine {

// Holds for its object and all below it. Where several stand above each other, all of them count.
class CanvasGroup final : public Component, public Fadable {
 public:
    float alpha() const override { return alpha_; }
    void alpha(float alpha) override { alpha_ = alpha; }

    // Do buttons, toggles and sliders answer? If not, they still keep fingers from what lies behind.
    bool interactable = true;
    // Is anything felt at all? If not, fingers reach through to what lies behind.
    bool blocksTouches = true;

    FIELDS(alpha, interactable, blocksTouches)

    // What all the groups come to that an object stands in.
    struct Effect {
        float alpha = 1;
        bool interactable = true, blocksTouches = true;
    };
    static Effect On(const SceneObject& object);

 private:
    float alpha_ = 1;
};

}  // namespace engine
