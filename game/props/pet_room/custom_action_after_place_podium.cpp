#include "game/props/pet_room/custom_action_after_place_podium.h"

#include "game/props/common/dancing.h"
#include "game/props/pets/pet_state.h"

namespace game::Sandbox {

COMPONENT(CustomActionAfterPlacePodium, "CustomActionAfterPlacePodium");

void CustomActionAfterPlacePodium::StartCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver,
                                                               SandboxBehaviour&) {
    auto* pet = giver.object().Get<PetState>();
    if (pet && !pet->Need<PetBase>().isHatched()) pet->BreakDance = true;
    BeginToDance(giver, *this);
}

void CustomActionAfterPlacePodium::EndCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver,
                                                             SandboxBehaviour&) {
    if (auto* pet = giver.object().Get<PetState>()) pet->BreakDance = false;
}

}  // namespace game::Sandbox
