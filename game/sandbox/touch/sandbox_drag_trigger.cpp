#include "game/sandbox/touch/sandbox_drag_trigger.h"

#include "game/foundation/notification_center.h"

namespace game::Sandbox {

using Framework::NotificationCenter;

COMPONENT(SandboxDragTrigger, "Sandbox.SandboxDragTrigger");

namespace {

// Does another finger hold it? One that went up unheard holds nothing.
bool IsHeldByOther(const Ref<PointerEvent>& held, const PointerEvent& event) {
    return held && held != &event && !held->released;
}

}  // namespace

void SandboxDragTrigger::OnCreate() {
    // A popup covers the world: what is carried is put down first.
    NotificationCenter::AddObserver(NotificationName::OnUIPopupWillAppear, this,
                                    [this](auto...) { LetGo(); });
}

void SandboxDragTrigger::LetGo() {
    if (const auto drag = dragEventData) OnEndDrag(*drag);
    if (const auto press = downEventData) OnPointerUp(*press);
}

void SandboxDragTrigger::OnPointerDown(PointerEvent& event) {
    if (IsHeldByOther(downEventData, event)) return;
    downEventData = event;
    onPointerDown(event);
}

void SandboxDragTrigger::OnPointerUp(PointerEvent& event) {
    if (downEventData != &event) return;
    downEventData = nullptr;
    onPointerUp(event);
}

void SandboxDragTrigger::OnBeginDrag(PointerEvent& event) {
    if (IsHeldByOther(downEventData, event) || IsHeldByOther(dragEventData, event)) return;
    dragEventData = event;
    onBeginDrag(event);
}

void SandboxDragTrigger::OnDrag(PointerEvent& event) {
    if (dragEventData == &event) onDrag(event);
}

void SandboxDragTrigger::OnEndDrag(PointerEvent& event) {
    if (dragEventData != &event) return;
    dragEventData = nullptr;
    onEndDrag(event);
}

}  // namespace game::Sandbox
