#include "game/props/pet_room/custum_action_drag_liquid_food.h"

#include "game/props/pet_room/pet_bowl.h"

namespace game::Sandbox {

COMPONENT(CustumActionDragLiquidFood, "CustumActionDragLiquidFood");

void CustumActionDragLiquidFood::EnterCustomActionContact(SandboxSlot& receiver, SandboxObject&,
                                                          SandboxBehaviour&) {
    if (receiver.sandboxObject()->variety == "Feder")
        receiver.sandboxObject()->object().Need<PetBowl>().CreateLiquid();
}

}  // namespace game::Sandbox
