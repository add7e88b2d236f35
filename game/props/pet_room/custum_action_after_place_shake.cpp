#include "game/props/pet_room/custum_action_after_place_shake.h"

#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustumActionAfterPlaceShake, "CustumActionAfterPlaceShake");

void CustumActionAfterPlaceShake::OnFirstFrame() {
    for (const Ref<SandboxSlot>& slot : sandSlot)
        slot->onClick().Add(this, [this] {
            _isPlay = !_isPlay;
            UpdateStatues();
        });
}

void CustumActionAfterPlaceShake::PlayShake(const SandboxBehaviour& behaviour) {
    if (behaviour.isDeserializing() || _isPlay) return;
    _isPlay = true;
    UpdateStatues();
}

void CustumActionAfterPlaceShake::EndShake(const SandboxBehaviour& behaviour) {
    if (behaviour.lastStatus() != BehaviourStatus::Started) return;
    _isPlay = false;
    UpdateStatues();
}

void CustumActionAfterPlaceShake::StartCustomActionAfterPlace(SandboxSlot&, SandboxObject&,
                                                              SandboxBehaviour& behaviour) {
    PlayShake(behaviour);
}

void CustumActionAfterPlaceShake::EndCustomActionAfterPlace(SandboxSlot&, SandboxObject&,
                                                            SandboxBehaviour& behaviour) {
    EndShake(behaviour);
}

void CustumActionAfterPlaceShake::StartCustomActionSit(SandboxSlot&, SandboxObject&,
                                                       SandboxBehaviour& behaviour) {
    PlayShake(behaviour);
}

void CustumActionAfterPlaceShake::EndCustomActionSit(SandboxSlot&, SandboxObject&,
                                                     SandboxBehaviour& behaviour) {
    EndShake(behaviour);
}

void CustumActionAfterPlaceShake::UpdateStatues() {
    if (!skeletonAnimation || animationName.empty()) return;
    if (_isPlay) {
        skeletonAnimation->Play(animationName, true);
        SoundManager::PlaySound("P006PetRoom_Shaker", &Need<SandboxObject>().soundTransform());
    } else {
        skeletonAnimation->Empty();
    }
}

}  // namespace game::Sandbox
