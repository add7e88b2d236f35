#include "game/props/common/custom_action_after_place_bbq_plate.h"

#include <algorithm>

#include "game/props/common/change_food_state.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sound/audio_manager.h"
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
}

void CustomActionAfterPlaceBBQPlate::OnFrame() {
    const auto& plate = object().NeedBelow("Container").Need<SandboxSlot>();
    const bool sizzles = std::ranges::any_of(plate.objects(), [](const SandboxObject* each) {
        const auto* food = each->mainSlot()->object().Get<ChangeFoodState>();
        return food && food->BeginBBQ() && food->Progress2() < 1;
    });
    // While a page is on its way, sounds are dropped.
    if (sizzles == sizzles_ || !AudioManager::instance()->sceneLoadedNCanPlaySound) return;
    sizzles_ = sizzles;
    SoundManager::PlaySound(sizzles ? "Common_Barbecue" : "Common_Barbecue_Stop",
                            &Need<SandboxObject>().soundTransform());
}

}  // namespace game
