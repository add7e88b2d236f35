// Who feels fingers: places do once something listens to them. All else of a thing is passed through.
#pragma once

#include "engine/scene/layers.h"

namespace game::Sandbox {

struct SandboxLayer {
    static constexpr int IgnoreRaycast = static_cast<int>(engine::Layer::IgnoreRaycast);
    static constexpr int Default = static_cast<int>(engine::Layer::Default);
};

}  // namespace game::Sandbox
