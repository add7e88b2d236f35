#include "game/props/common/custom_action_after_place_bbq_plate.h"

#include "game/props/common/change_food_state.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sound/sound_manager.h"

namespace game {

using namespace Sandbox;

COMPONENT(CustomActionAfterPlaceBBQPlate, "CustomActionAfterPlaceBBQPlate");

void CustomActionAfterPlaceBBQPlate::PlayCookPar(bool stop, bool over) const {
    for (const Ref<ParticleSystem>& smoke : over ? OverCookPars : CookPars)
        stop ? smoke->Stop() : smoke->Play();
}

void CustomActionAfterPlaceBBQPlate::StartCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver,
                                                                 SandboxBehaviour& behaviour) {
    auto* food = giver.mainSlot()->object().Get<ChangeFoodState>();
    if (!food) return;
    Start(SoundManager::PlayWhenLoaded("Common_Barbecue", Need<SandboxObject>().soundTransform()));
    food->BeginBBQ(true);
    if (!behaviour.isDeserializing()) giver.Save();
    PlayCookPar(false, false);
}

void CustomActionAfterPlaceBBQPlate::EndCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                                               SandboxBehaviour& behaviour) {
    auto* food = giver.mainSlot()->object().Get<ChangeFoodState>();
    if (!food || behaviour.lastStatus() != BehaviourStatus::Started) return;
    food->BeginBBQ(false);
    giver.Save();
    if (receiver.objectCount() > 0) return;
    PlayCookPar(true, false);
    SoundManager::PlaySound("Common_Barbecue_Stop", &Need<SandboxObject>().soundTransform());
}

}  // namespace game
