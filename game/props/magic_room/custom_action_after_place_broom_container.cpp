#include "game/props/magic_room/custom_action_after_place_broom_container.h"

#include "game/props/magic_room/broom_custom_action.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

COMPONENT(CustomActionAfterPlaceBroomContainer, "CustomActionAfterPlaceBroomContainer");

void CustomActionAfterPlaceBroomContainer::StartCustomActionAfterPlace(SandboxSlot&, SandboxObject& broom,
                                                                       SandboxBehaviour&) {
    // First of all, or its riders would land on it again.
    broom.interactiveLockers.insert(this);
    Landing::TakeAllOut(broom);
    auto& flight = broom.Need<BroomCustomAction>();
    flight.stopAni();
    flight.PointTo(false);
}

void CustomActionAfterPlaceBroomContainer::EndCustomActionAfterPlace(SandboxSlot&, SandboxObject& broom,
                                                                     SandboxBehaviour& behaviour) {
    if (behaviour.lastStatus() == BehaviourStatus::Started) broom.interactiveLockers.erase(this);
}

}  // namespace game::Sandbox
