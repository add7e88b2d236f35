/*
 * Hands pointer events on to the target, most of them straight through Forward. Drags also keep a
 * state: OnBeginDrag opens it, OnDrag passes movement on while it is open, and OnEndDrag closes
 * it. OnDrag and OnDisable call OnEndDrag themselves when the target or this component drops out
 * during a drag.
 */
#include "game/spare/foundation/forward_event.h"

namespace game {

COMPONENT(ForwardEvent, "ForwardEvent");

void ForwardEvent::OnPointerEnter(PointerEvent& event) {
    Forward(onPointerEnter, event, &HandlesEnter::OnPointerEnter);
}
void ForwardEvent::OnPointerExit(PointerEvent& event) {
    Forward(onPointerExit, event, &HandlesExit::OnPointerExit);
}
void ForwardEvent::OnDrop(PointerEvent& event) { Forward(onDrop, event, &HandlesDrop::OnDrop); }
void ForwardEvent::OnPointerDown(PointerEvent& event) {
    Forward(onPointerDown, event, &HandlesDown::OnPointerDown);
}
void ForwardEvent::OnPointerUp(PointerEvent& event) { Forward(onPointerUp, event, &HandlesUp::OnPointerUp); }
void ForwardEvent::OnPointerClick(PointerEvent& event) {
    Forward(onPointerClick, event, &HandlesClick::OnPointerClick);
}
void ForwardEvent::OnScroll(PointerEvent& event) { Forward(onScroll, event, &HandlesScroll::OnScroll); }
void ForwardEvent::OnPotentialDrag(PointerEvent& event) {
    Forward(onInitializePotentialDrag, event, &HandlesPotentialDrag::OnPotentialDrag);
}

void ForwardEvent::OnBeginDrag(PointerEvent& event) {
    // Kept at each step of the drag, because OnDisable is given no event of its own.
    dragEventData_ = event;
    dragEnabled_ = true;
    Forward(onBeginDrag, event, &HandlesBeginDrag::OnBeginDrag);
}

void ForwardEvent::OnDrag(PointerEvent& event) {
    dragEventData_ = event;
    // Once the drag was ended early, further movement is ignored until the next OnBeginDrag, even
    // if the target is switched on again.
    if (!dragEnabled_) return;
    if (target && target->activeInScene() && running()) {
        Forward(onDrag, event, &HandlesDrag::OnDrag);
    } else {
        OnEndDrag(event);
    }
}

void ForwardEvent::OnEndDrag(PointerEvent& event) {
    dragEventData_ = event;
    // Cleared before the handlers run: if one of them disables this component, OnDisable does not
    // end the drag a second time.
    dragEnabled_ = false;
    if (!(forwardAll || onEndDrag) || !target || target->leaving()) return;
    // Also what was switched off: it would come back in the middle of the drag.
    for (HandlesEndDrag* each : target->GetAll<HandlesEndDrag>())
        RunGuarded(target.get(), "a touch", [&] { each->OnEndDrag(event); });
}

void ForwardEvent::OnDisable() {
    // Without this the target would be left in the middle of a drag.
    if (dragEnabled_ && dragEventData_) OnEndDrag(*dragEventData_);
}

}  // namespace game
