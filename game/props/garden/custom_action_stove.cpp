#include "game/props/garden/custom_action_stove.h"

#include "game/sandbox/objects/sandbox_slot.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustomActionStove, "P004.CustomActionStove");

bool CustomActionStove::_isOn() const {
    const SceneObject* flame = object().NeedBelow("Light").FindChild("On");
    return flame && flame->active();
}
int CustomActionStove::inside() const {
    return object().NeedBelow("Container").Need<SandboxSlot>().objectCount();
}

void CustomActionStove::PlayBarbecueSound() {
    if (inside() > 0) SoundManager::PlaySound(soundEventName, soundsTF.get());
}

void CustomActionStove::ChangeSteamParticle(bool isOn) { steamParTF->active(isOn && inside() > 0); }

void CustomActionStove::StartCustomActionAfterPlace(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    if (!_isOn()) return;
    ChangeSteamParticle(true);
    SoundManager::PlaySound(soundEventName, soundsTF.get());
}

void CustomActionStove::EndCustomActionAfterPlace(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    if (_isOn() && inside() == 0) ChangeSteamParticle(false);
}

}  // namespace game::Sandbox
