#include "game/props/common/custum_action_after_swimming_pool.h"

#include "game/props/pets/pet_base.h"

namespace game::Sandbox {

COMPONENT(CustumActionAfterSwimmingPool, "CustumActionAfterSwimmingPool");

void CustumActionAfterSwimmingPool::StartCustomActionAfterSwimming(SandboxSlot&, SandboxObject& giver,
                                                                   SandboxBehaviour&) {
    if (auto* pet = giver.object().Get<PetBase>()) pet->idleShowEnable = false;
    bobbing_.Add(giver);
}

void CustumActionAfterSwimmingPool::EndCustomActionAfterSwimming(SandboxSlot&, SandboxObject& giver,
                                                                 SandboxBehaviour&) {
    if (auto* pet = giver.object().Get<PetBase>()) pet->idleShowEnable = true;
    bobbing_.Remove(giver);
}

}  // namespace game::Sandbox
