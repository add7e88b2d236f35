// Lets a camera see what the scene was laid out for, whatever the screen.
#pragma once

#include "engine/scene/component.h"

namespace game {

using namespace engine;

// Sits beside the camera.
class AdjustCameraSizeToReferenceResolution final : public Component {
 public:
    // Does the width always fit on the screen, or the height?
    bool matchWidth = false;
    // What the scene was laid out for, in picture pixels.
    Vec2 referenceResolution{1920, 1080};

    FIELDS(matchWidth, referenceResolution)

    void OnCreate() override;
};

}  // namespace game
