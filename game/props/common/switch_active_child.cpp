/*
 * Keeps one child active and remembers its index. Switch steps on and wraps round, and SwitchChild
 * does the showing.
 */
#include "game/props/common/switch_active_child.h"

#include "game/sandbox/records/memory.h"

namespace game::Sandbox {

COMPONENT(SwitchActiveChild, "Sandbox.SwitchActiveChild");

void SwitchActiveChild::OnFirstFrame() {
    if (childCount() > 1) SwitchChild(currentIndex);
}

void SwitchActiveChild::Switch() {
    if (childCount() <= 1) return;
    currentIndex = (currentIndex + 1) % childCount();
    SwitchChild(currentIndex);
}

void SwitchActiveChild::SwitchChild(int index) {
    for (int i = 0; i < childCount(); i++) object().child(i)->active(i == index);
    // Listeners get currentIndex, not the argument, so it has to be set before the call.
    onSwitch(currentIndex);
}

void SwitchActiveChild::Serialize() { Remember(*this, currentIndex); }
void SwitchActiveChild::Deserialize() {
    const int kept = Recall<int>(*this).value_or(currentIndex);
    // With three children a kept 3 is dropped, and the present index stays.
    if (kept < 0 || kept >= childCount()) return;
    if (kept != std::exchange(currentIndex, kept)) SwitchChild(kept);
}

}  // namespace game::Sandbox
