// Stays in the middle of what the camera sees: the cart with the people rolls on it.
#pragma once

#include "engine/scene/component.h"

namespace game::Sandbox {

using namespace engine;

class CameraAnchor final : public Component {
 public:
    void OnLateFrame() override;
    int latePriority() const override { return late::pinnedToCamera; }
};

}  // namespace game::Sandbox
