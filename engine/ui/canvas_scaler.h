// Lets a canvas grow with the screen, so that the interface fits phones and tablets alike.
#pragma once

#include "engine/base/math.h"
#include "engine/scene/component.h"

namespace engine {

// Sits beside the canvas. Without it, a unit of the canvas is a pixel of the screen.
class CanvasScaler final : public Component {
 public:
    // The screen that the canvas is laid out for: on one of this size, a unit is a pixel.
    Vec2 referenceSize() const { return referenceSize_; }
    void referenceSize(Vec2 size);
    // What decides on a screen of another shape: 0 is its width, 1 its height, and between them both do.
    float match() const { return match_; }
    void match(float match);

    FIELDS(referenceSize, match)

    // How many pixels of a screen make a unit.
    float ScaleOn(Vec2 screen) const;

    void OnEnable() override { Refit(); }
    void OnDisable() override { Refit(); }

 private:
    void Refit();

    Vec2 referenceSize_{1920, 1080};
    float match_ = 1;
};

}  // namespace engine
