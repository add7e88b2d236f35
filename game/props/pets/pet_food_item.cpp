#include "game/props/pets/pet_food_item.h"

namespace game::Sandbox {

COMPONENT(PetFoodItem, "PetFoodItem");

}  // namespace game::Sandbox
