// A wide picture in the list of other games. A tap opens the game.
#pragma once

#include "engine/scene/component.h"

namespace game {

using namespace engine;

struct DisplayModel;

class BannerItemScript final : public Component {
 public:
    void Setup(const DisplayModel& dm, int index);
};

}  // namespace game
