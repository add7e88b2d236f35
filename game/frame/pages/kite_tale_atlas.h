// Where the systems of the game meet that know nothing of each other.
#pragma once

#include "game/foundation/architecture.h"

namespace game {

class KiteTaleAtlas final : public Architecture {
 public:
    static KiteTaleAtlas& Interface();

 private:
    void Init();
};

}  // namespace game
