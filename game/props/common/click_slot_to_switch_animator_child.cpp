#include "game/props/common/click_slot_to_switch_animator_child.h"

#include "engine/base/log.h"
#include "game/sandbox/objects/sandbox_slot.h"
#include "game/sandbox/records/memory.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(ClickSlotToSwitchAnimatorChild, "Sandbox.ClickSlotToSwitchAnimatorChild");

void ClickSlotToSwitchAnimatorChild::OnFirstFrame() {
    Need<SandboxSlot>().onClick().Add(this, [this] {
        SwitchAnimator();
        Save(*this);
    });
}

void ClickSlotToSwitchAnimatorChild::SwitchAnimator() {
    if (animatorNames.empty()) return;
    currentIndex = (currentIndex + 1) % static_cast<int>(animatorNames.size());
    LogWarning("[ClickSlotToSwitchAnimatorChild]  Play: {}", animatorNames[currentIndex]);
    animator->Play(animatorNames[currentIndex]);
    const size_t sound = currentIndex;
    if (sound < soundEventNames.size() && !soundEventNames[sound].empty())
        SoundManager::PlaySound(soundEventNames[sound], soundTF.get());
}

void ClickSlotToSwitchAnimatorChild::Serialize() { Remember(*this, currentIndex); }
void ClickSlotToSwitchAnimatorChild::Deserialize() {
    const int kept = Recall<int>(*this).value_or(currentIndex);
    if (kept < 0 || kept >= std::ssize(animatorNames) || kept == currentIndex) return;
    currentIndex = kept;
    animator->Play(animatorNames[kept]);
}

}  // namespace game::Sandbox
