#include "game/props/common/dancing.h"

#include "game/characters/face/animator_deployer.h"
#include "game/characters/people/deployers_generator.h"
#include "game/props/pets/animal_state.h"
#include "game/props/pets/pet_state.h"

namespace game::Sandbox {

static Routine Dance(Ref<Characters::DeployersGenerator> person) {
    co_await Until([=] { return !person || person->isInited(); });
    if (person) person->animatorDeployer()->DoRandomDance();
}

void BeginToDance(SandboxObject& dancer, Component& floor) {
    if (auto* pet = dancer.object().Get<PetState>()) {
        if (pet->Need<PetBase>().isHatched()) pet->ChangeState(PetState::Dance);
    } else if (auto* person = Characters::DeployersGenerator::Of(dancer);
               person && dancer.variety == "Adult") {
        floor.Start(Dance(person));
    } else if (auto* animal = dancer.mainSlot()->object().Get<AnimalState>()) {
        animal->ChangeState(AnimalState::Dance);
    }
}

}  // namespace game::Sandbox
