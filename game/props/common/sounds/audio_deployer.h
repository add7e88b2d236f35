// Lets the generators above it sound whenever it appears.
#pragma once

#include "engine/scene/component.h"

namespace game {

using namespace engine;

class AudioDeployer final : public Component {
 public:
    void OnEnable() override;
};

}  // namespace game
