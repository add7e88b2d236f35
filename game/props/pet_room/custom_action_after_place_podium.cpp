#include "game/props/pet_room/custom_action_after_place_podium.h"

#include "game/characters/face/animator_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/props/pets/animal_state.h"
#include "game/props/pets/pet_state.h"

namespace game::Sandbox {

COMPONENT(CustomActionAfterPlacePodium, "CustomActionAfterPlacePodium");

// People are not ready at once when the page opens.
static Routine Dance(Ref<Characters::DeployersGenerator> person) {
    co_await Until([=] { return !person || person->isInited(); });
    if (person) person->animatorDeployer()->DoRandomDance();
}

void CustomActionAfterPlacePodium::StartCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver, SandboxBehaviour&) {
    if (auto* pet = giver.object().Get<PetState>()) {
        if (pet->Need<PetBase>().isHatched()) {
            pet->ChangeState(PetState::Dance);
        } else {
            pet->BreakDance = true;
        }
    } else if (auto* person = Characters::DeployersGenerator::Of(giver); person && giver.variety == "Adult") {
        Start(Dance(person));
    } else if (auto* animal = giver.mainSlot()->object().Get<AnimalState>()) {
        animal->ChangeState(AnimalState::Dance);
    }
}

void CustomActionAfterPlacePodium::EndCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver, SandboxBehaviour&) {
    if (auto* pet = giver.object().Get<PetState>()) pet->BreakDance = false;
}

}  // namespace game::Sandbox
