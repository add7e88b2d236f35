// What a pet has of some food: it grows by it, or dances.
#pragma once

#include "engine/scene/component.h"
#include "game/sandbox/objects/interfaces.h"

namespace game::Sandbox {

class PetFoodItem final : public Component, public IFood {
 public:
    // How much a young pet grows by it; a drink gives as much of it as there is in the cup.
    int exp = 0;
    // Makes pets dance and people laugh.
    bool isCatmint = false;
    // It is swallowed, and not bitten into.
    bool isDrink = false;

    FIELDS(exp, isCatmint, isDrink)

    bool isGulped() const override { return isDrink; }
    bool MakesLaugh() const override { return isCatmint; }
};

}  // namespace game::Sandbox
