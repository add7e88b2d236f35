// An egg beside the pond, from which a catfish will hatch one day.
#pragma once

#include "engine/scene/component.h"

namespace game {

using namespace engine;

class P001Egg final : public Component {
 public:
    void OnFirstFrame() override;
};

}  // namespace game
