// What the statistics learn of the device, once, when the game is new on it.
#pragma once

#include "engine/base/value.h"

namespace game::Sablecrest {

class Props {
 public:
    // Asks the device at the first call.
    const engine::Value& GetJsonObject();

 private:
    engine::Value json_;
};

}  // namespace game::Sablecrest
