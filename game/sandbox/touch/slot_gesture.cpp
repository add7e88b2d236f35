#include "game/sandbox/touch/slot_gesture.h"

#include "game/sandbox/touch/sandbox_drag_trigger.h"

namespace game::Sandbox {

SandboxSlot::ClickedEvent& SandboxSlot::onClick() {
    if (!std::exchange(clickTriggerInstalled_, true)) SlotGesture::InstallClick(*this);
    return onClick_;
}

void SandboxSlot::CheckRemoveThief(PointerEvent* data) {
    const Ref<SandboxDragTrigger> thief = std::exchange(dragEventThief_, nullptr);
    if (thief && data) thief->OnEndDrag(*data);
}

void SlotGesture::Install(SandboxSlot&) {}
void SlotGesture::InstallClick(SandboxSlot&) {}

}  // namespace game::Sandbox
