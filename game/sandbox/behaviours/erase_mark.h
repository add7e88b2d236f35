// Stands on the main slot of a comb, which can go through the hair of several people at once.
#pragma once

#include "engine/scene/component.h"

namespace game::Sandbox {

using namespace engine;

class EraseMark final : public Component {
 public:
    // Through how many it goes now. It sounds from the first one to the last.
    int EraseEnterCount = 0;
};

}  // namespace game::Sandbox
