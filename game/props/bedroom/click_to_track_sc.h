// Tells the makers that a child has tapped the slot beside it.
#pragma once

#include <string>

#include "engine/scene/component.h"

namespace game::Sandbox {

using namespace engine;

class ClickToTrackSC final : public Component {
 public:
    // What they know it by. Without it, nothing is told.
    std::string TrackID;
    FIELDS(TrackID)

    void OnFirstFrame() override;
};

}  // namespace game::Sandbox
