#include "game/props/garden/custom_action_after_place_floating_rack.h"

#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

COMPONENT(CustomActionAfterPlaceFloatingRack, "P004.CustomActionAfterPlaceFloatingRack");

void CustomActionAfterPlaceFloatingRack::StartCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver,
                                                                     SandboxBehaviour&) {
    // Locked first: nothing drops back into it.
    giver.interactiveLockers.insert(this);
    Landing::TakeAllOut(giver);
}

void CustomActionAfterPlaceFloatingRack::EndCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver,
                                                                   SandboxBehaviour& behaviour) {
    if (behaviour.lastStatus() == BehaviourStatus::Started) giver.interactiveLockers.erase(this);
}

}  // namespace game::Sandbox
