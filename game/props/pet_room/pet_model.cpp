#include "game/props/pet_room/pet_model.h"

#include "game/props/pets/pet_utils.h"

namespace game::Sandbox {

COMPONENT(PetModel, "PetModel");

std::optional<IPet::Placement> PetModel::PlaceFor(std::string_view decoration) const {
    return PetUtils::GetPetDecoInfo(key(), decoration, Adult);
}

}  // namespace game::Sandbox
