// A button that leads to the game page of the shop "OPPO". Copies from other shops don't have it.
#pragma once

#include "engine/scene/component.h"

namespace game {

using namespace engine;

// Sits beside a Clickable.
class MoreWonderfulController final : public Component {
 public:
    void OnFirstFrame() override;
};

}  // namespace game
