// A dolphin that jumps out of its pool every now and then, and when the pool is tapped.
#pragma once

#include "engine/skeleton/skeleton_player.h"

namespace game::Sandbox {

using namespace engine;

class DolphinMove final : public Component {
 public:
    Ref<SkeletonPlayer> DolphinSpine;
    // How many seconds lie between two jumps.
    float IdleTime = 0;

    FIELDS(DolphinSpine, IdleTime, Jump)

    void Jump();

    void OnFirstFrame() override;
};

}  // namespace game::Sandbox
