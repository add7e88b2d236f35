#include "game/props/pet_room/custom_action_after_place_fishtank.h"

#include "game/characters/people/deployers_generator.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustomActionAfterPlaceFishtank, "CustomActionAfterPlaceFishtank");

// Its lid is dry.
static bool IsWater(const SandboxSlot& slot) { return slot.object().name() == "Inside"; }

static bool Breathes(const SandboxObject& thing) {
    const IPet* pet = thing.object().Get<IPet>();
    return thing.variety == "Animal" || thing.variety == "Adult" ||
           (thing.variety == "Pet" && pet && pet->grade() != IPet::Egg);
}

void CustomActionAfterPlaceFishtank::StartCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                                                 SandboxBehaviour& behaviour) {
    if (!IsWater(receiver)) return;
    for (auto* diver : giver.object().GetAll<ICustomActionAfterPlaceFishtank>())
        diver->StartCustomActionAfterPlaceFishtank(receiver, giver, behaviour);
    SoundManager::PlaySound(Breathes(giver) ? "P006PetRoom_Bubble" : "Common_FallInto_Water",
                            &giver.soundTransform());
    if (auto* person = Characters::DeployersGenerator::Of(giver)) person->isFromList = false;
    bobbing_.Add(giver);
}

void CustomActionAfterPlaceFishtank::EndCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                                               SandboxBehaviour& behaviour) {
    for (auto* diver : giver.object().GetAll<ICustomActionAfterPlaceFishtank>())
        diver->EndCustomActionAfterPlaceFishtank(receiver, giver, behaviour);
    bobbing_.Remove(giver);
}

}  // namespace game::Sandbox
