#include "game/props/party/custom_action_after_place_plate_cover.h"

#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game {

using namespace Sandbox;

COMPONENT(CustomActionAfterPlacePlateCover, "CustomActionAfterPlacePlateCover");

void CustomActionAfterPlacePlateCover::StartCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject&,
                                                                   SandboxBehaviour&) {
    if (ContainerCover.get() == &receiver) Container->interactiveLockers.insert(this);
}

void CustomActionAfterPlacePlateCover::EndCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject&,
                                                                 SandboxBehaviour& behaviour) {
    if (ContainerCover.get() == &receiver && behaviour.lastStatus() == BehaviourStatus::Started)
        Container->interactiveLockers.erase(this);
}

}  // namespace game
