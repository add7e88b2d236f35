#include "game/props/common/custom_action_food_fall.h"

#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

COMPONENT(CustomActionFoodFall, "Sandbox.CustomActionFoodFall");

void CustomActionFoodFall::StartCustomActionContact(SandboxSlot&, SandboxObject& giver,
                                                    SandboxBehaviour& behaviour) {
    if (&giver.object() != &object()) return;
    behaviour.EndAndLand(giver.object().worldPosition());
}

}  // namespace game::Sandbox
