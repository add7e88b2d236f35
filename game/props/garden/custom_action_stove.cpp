#include "game/props/garden/custom_action_stove.h"

#include "game/props/common/change_food_state.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustomActionStove, "P004.CustomActionStove");

bool CustomActionStove::_isOn() const {
    const SceneObject* flame = object().NeedBelow("Light").FindChild("On");
    return flame && flame->active();
}
const SandboxSlot& CustomActionStove::container() const {
    return object().NeedBelow("Container").Need<SandboxSlot>();
}

// Not all that lies there is food.
static void Cook(SandboxObject& thing, bool isOn) {
    if (auto* food = thing.mainSlot()->object().Get<ChangeFoodState>()) food->BeginBBQ(isOn);
}

void CustomActionStove::PlayBarbecueSound() {
    if (container().objectCount() > 0) SoundManager::PlaySound(soundEventName, soundsTF.get());
}

void CustomActionStove::ChangeSteamParticle(bool isOn) {
    steamParTF->active(isOn && container().objectCount() > 0);
    for (SandboxObject* each : container().objects()) Cook(*each, isOn);
}

void CustomActionStove::StartCustomActionAfterPlace(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    if (!_isOn()) return;
    ChangeSteamParticle(true);
    SoundManager::PlaySound(soundEventName, soundsTF.get());
}

void CustomActionStove::EndCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver,
                                                  SandboxBehaviour& behaviour) {
    if (behaviour.lastStatus() == BehaviourStatus::Started) Cook(giver, false);
    if (_isOn() && container().objectCount() == 0) ChangeSteamParticle(false);
}

}  // namespace game::Sandbox
