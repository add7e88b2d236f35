// Tells what stands on the same object how light it is on the page.
#pragma once

#include "engine/scene/component.h"

namespace game::Sandbox {

using namespace engine;

class LightIntensityObject final : public Component {
 public:
    void OnFirstFrame() override;
};

}  // namespace game::Sandbox
