#include "game/sandbox/touch/sandbox_drag_trigger.h"

#include "game/frame/helpers/notification_center.h"

namespace game::Sandbox {

using Framework::NotificationCenter;

COMPONENT(SandboxDragTrigger, "Sandbox.SandboxDragTrigger");

void SandboxDragTrigger::OnCreate() {
    // A popup covers the world: what is carried is put down first.
    NotificationCenter::AddObserver(NotificationName::OnUIPopupWillAppear, this, [this](auto...) {
        if (const auto drag = dragEventData) OnEndDrag(*drag);
        if (const auto press = downEventData) OnPointerUp(*press);
    });
}

void SandboxDragTrigger::OnDestroy() {
    NotificationCenter::RemoveObserver(NotificationName::OnUIPopupWillAppear, this);
}

void SandboxDragTrigger::OnPointerDown(PointerEvent& event) {
    downEventData = event;
    onPointerDown(event);
}

void SandboxDragTrigger::OnPointerUp(PointerEvent& event) {
    if (!downEventData) return;
    downEventData = nullptr;
    onPointerUp(event);
}

void SandboxDragTrigger::OnBeginDrag(PointerEvent& event) {
    dragEventData = event;
    onBeginDrag(event);
}

void SandboxDragTrigger::OnDrag(PointerEvent& event) {
    if (!dragEventData) return;
    dragEventData = event;
    onDrag(event);
}

void SandboxDragTrigger::OnEndDrag(PointerEvent& event) {
    if (!dragEventData) return;
    dragEventData = nullptr;
    onEndDrag(event);
}

}  // namespace game::Sandbox
