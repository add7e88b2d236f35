// A cloud that drifts over the sky, and comes in again on the other side.
#pragma once

#include "engine/scene/component.h"

namespace game::Welcome {

using namespace engine;

class Cloud final : public Component {
 public:
    // In units a second.
    float speed = 0.2f;

    FIELDS(speed)

    void OnFrame() override;
};

}  // namespace game::Welcome
