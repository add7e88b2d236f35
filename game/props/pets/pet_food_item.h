// What a pet has of some food: it grows by it, or dances.
#pragma once

#include "engine/scene/component.h"

namespace game::Sandbox {

using namespace engine;

class PetFoodItem final : public Component {
 public:
    // How much a young pet grows by it; a drink gives as much of it as there is in the cup.
    int exp = 0;
    // Makes pets dance and people laugh.
    bool isCatmint = false;
    // It is swallowed, and not bitten into.
    bool isDrink = false;

    FIELDS(exp, isCatmint, isDrink)
};

}  // namespace game::Sandbox
