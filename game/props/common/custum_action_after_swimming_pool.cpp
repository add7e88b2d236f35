#include "game/props/common/custum_action_after_swimming_pool.h"

#include <any>

#include "game/foundation/notification_center.h"
#include "game/props/common/switch_active_child.h"
#include "game/props/pets/pet_base.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustumActionAfterSwimmingPool, "CustumActionAfterSwimmingPool");

void CustumActionAfterSwimmingPool::OnCreate() {
    Framework::NotificationCenter::AddObserver(
        NotificationName::OnWeatherChanged, this,
        [this](Object*, const std::any& weather) { OnWeatherChanged(std::any_cast<int>(weather)); });
}

void CustumActionAfterSwimmingPool::OnWeatherChanged(int weather) const {
    const SandboxSlot* effects = Need<SandboxObject>().FindSlot("PartilcesSwitcher");
    if (!effects) return;
    auto& switcher = effects->Need<SwitchActiveChild>();
    switcher.currentIndex = weather;
    switcher.SwitchChild(weather);
}

void CustumActionAfterSwimmingPool::PlaySoundByState() {
    SoundManager::PlaySound(
        state() == SculptureState::Open ? "P004Garden_Sculpture" : "P004Garden_Sculpture_Stop",
        &Need<SandboxObject>().soundTransform(), true);
}

void CustumActionAfterSwimmingPool::StartCustomActionAfterSwimming(SandboxSlot&, SandboxObject& giver,
                                                                   SandboxBehaviour&) {
    if (auto* pet = giver.object().Get<PetBase>()) pet->idleShowEnable = false;
    bobbing_.Add(giver);
}

void CustumActionAfterSwimmingPool::EndCustomActionAfterSwimming(SandboxSlot&, SandboxObject& giver,
                                                                 SandboxBehaviour&) {
    if (auto* pet = giver.object().Get<PetBase>()) pet->idleShowEnable = true;
    bobbing_.Remove(giver);
}

}  // namespace game::Sandbox
