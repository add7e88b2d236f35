// A cloud that drifts over the sky, and comes in again on the other side.
#pragma once

#include "engine/scene/component.h"

namespace game::Common {

using namespace engine;

class Cloud final : public Component {
 public:
    // In units a second.
    float speed = 0.2f;
    // How far from the middle nobody sees it any more.
    float outOfSight = 15.5f;

    FIELDS(speed, outOfSight)

    void OnFrame() override;
};

}  // namespace game::Common
