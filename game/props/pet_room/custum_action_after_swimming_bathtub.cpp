#include "game/props/pet_room/custum_action_after_swimming_bathtub.h"

#include "game/frame/pages/function.h"

namespace game::Sandbox {

COMPONENT(CustumActionAfterSwimmingBathtub, "CustumActionAfterSwimmingBathtub");

void CustumActionAfterSwimmingBathtub::StartCustomActionAfterSwimming(SandboxSlot& receiver,
                                                                      SandboxObject& giver,
                                                                      SandboxBehaviour&) {
    const auto foam = Function::PlayParticleOnSandObject(
        "Particles/Prefabs/P006PetRoom/P006_TubBubbles02.prefab", receiver.object(), 999, 1.2f);
    if (!foam) return;
    const float toTheMiddle =
        giver.configs.swimming.swimmingOffset.x -
        giver.initialMainSlotExtraRect().x * (giver.initialMainSlotExtraAnchor().x - 0.5f);
    foam->localPosition(receiver.ClosestLocalPoint(giver, true, false) + Vec2(toTheMiddle, 0));
}

}  // namespace game::Sandbox
