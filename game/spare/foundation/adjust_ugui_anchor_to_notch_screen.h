// Moves what is pinned to the ends of a very long screen inwards, where no notch covers it.
#pragma once

#include "engine/scene/component.h"

namespace game {

using namespace engine;

// Sits beside a UGUIAnchor.
class AdjustUGUIAnchorToNotchScreen final : public Component {
 public:
    // How much longer than wide a screen may be before anything moves.
    float maxSafeAreaRatio = 2;

    FIELDS(maxSafeAreaRatio)

    void OnCreate() override;
};

}  // namespace game
