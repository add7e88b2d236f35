#include "game/props/magic_room/custom_action_elf_plants.h"

namespace game::Sandbox {

COMPONENT(CustomActionElfPlants, "CustomActionElfPlants");

}  // namespace game::Sandbox
