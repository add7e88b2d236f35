// How often the child came to the map since the game was started.
#pragma once

#include "engine/scene/component.h"

namespace game {

using namespace engine;

class P001SceneEnterCount final : public Component {
 public:
    // The one of the game, which outlives all pages.
    static Ref<P001SceneEnterCount> instance();

    int enterCount = 0;
};

}  // namespace game
