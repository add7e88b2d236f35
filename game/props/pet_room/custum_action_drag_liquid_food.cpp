#include "game/props/pet_room/custum_action_drag_liquid_food.h"

#include "game/props/pet_room/pet_bowl.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

COMPONENT(CustumActionDragLiquidFood, "CustumActionDragLiquidFood");

void CustumActionDragLiquidFood::EnterCustomActionContact(SandboxSlot& receiver, SandboxObject&,
                                                          SandboxBehaviour&) {
    if (receiver.sandboxObject()->variety == "Feder")
        receiver.sandboxObject()->object().Need<PetBowl>().CreateLiquid();
}

void CustumActionDragLiquidFood::StartCustomActionContact(SandboxSlot& receiver, SandboxObject&,
                                                          SandboxBehaviour& behaviour) {
    behaviour.EndAndLand(receiver.sandboxObject()->object().worldPosition());
}

}  // namespace game::Sandbox
