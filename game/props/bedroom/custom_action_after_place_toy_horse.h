// The toy horse rocks with whatever is put on it.
#pragma once

#include "game/props/common/play_skeleton_animation_once.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

class CustomActionAfterPlaceToyHorse final : public Component,
                                             public ICustomActionAfterPlace,
                                             public ICustomActionSit {
 public:
    Ref<PlaySkeletonAnimationOnce> m_player;
    FIELDS(m_player)

    HEARS(StartCustomActionAfterPlace)
    HEARS(StartCustomActionSit)
};

}  // namespace game::Sandbox
