// Makes an object smaller where the screen is not as high and narrow as a phone's.
#pragma once

#include "engine/scene/component.h"

namespace game {

using namespace engine;

class GameIpadScaler final : public Component {
 public:
    void OnCreate() override;
};

}  // namespace game
