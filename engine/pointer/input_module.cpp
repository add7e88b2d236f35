#include "engine/pointer/input_module.h"

#include <glm/geometric.hpp>

#include "engine/input/fingers.h"
#include "engine/input/wheel.h"
#include "engine/pointer/handlers.h"
#include "engine/screen/screen.h"

namespace engine {

COMPONENT(InputModule, "Engine.InputModule");

namespace {

// A finger that moves less than this may still click: pixels on a screen that is 1080 high.
constexpr float dragDistance = 8;

// Passes an event on to the nearest object that handles its kind.
template <class Handler>
void TellNearest(SceneObject* from, PointerEvent& event, void (Handler::*handler)(PointerEvent&)) {
    Tell(FindHandler<Handler>(from), event, handler);
}

}  // namespace

void InputModule::Process() {
    std::erase_if(events_, [](const Ref<PointerEvent>& event) { return event->released; });
    // All that came down are known before the first handler runs: it may switch the event system off.
    for (const Finger& finger : Fingers::all())
        if (finger.down) events_.push_back(PointerEvent::Create(finger.id, finger.position));

    for (const Finger& finger : Fingers::all()) {
        const Ref<PointerEvent> event = Find(finger.id);
        if (!event) continue;  // it came down while nobody listened
        event->movement = finger.position - event->position;
        event->position = finger.position;
        if (!event->released) Point(*event, Look(*event));
        if (!event->released && finger.down) Press(*event);
        if (!event->released && finger.moved) Drag(*event);
        if (!event->released && finger.up) Release(*event);
    }
    Scroll();
}

void InputModule::Cancel() {
    for (const Ref<PointerEvent>& event : std::vector(events_)) {
        event->canClick = false;
        if (event->released) continue;
        Point(*event, {});
        Release(*event);
    }
}

PointerEvent* InputModule::Find(int finger) const {
    for (const Ref<PointerEvent>& event : events_)
        if (event->finger == finger) return event.get();
    return nullptr;
}

Hit InputModule::Look(const PointerEvent& event) { return HitTest(event.position); }

void InputModule::Point(PointerEvent& event, const Hit& hit) {
    event.hit = hit;
    const Ref<SceneObject> left = std::exchange(event.left_, FindHandler<HandlesExit>(hit.object.get()));
    const Ref<SceneObject> entered =
        std::exchange(event.entered_, FindHandler<HandlesEnter>(hit.object.get()));
    if (left != event.left_) Tell(left.get(), event, &HandlesExit::OnPointerExit);
    if (entered != event.entered_) Tell(event.entered_.get(), event, &HandlesEnter::OnPointerEnter);
}

void InputModule::Press(PointerEvent& event) {
    SceneObject* target = event.hit.object.get();
    event.pressed = FindHandler<HandlesDown>(target);
    if (!event.pressed) event.pressed = FindHandler<HandlesClick>(target);
    Tell(event.pressed.get(), event, &HandlesDown::OnPointerDown);
    if (!event.released) PrepareDrag(event);
}

void InputModule::PrepareDrag(PointerEvent& event) {
    event.dragged = FindHandler<HandlesDrag>(event.hit.object.get());
    Tell(event.dragged.get(), event, &HandlesPotentialDrag::OnPotentialDrag);
}

void InputModule::Drag(PointerEvent& event) {
    if (!event.dragged) return;
    if (!event.dragging) {
        const float way = glm::distance(event.position, event.pressPosition);
        if (way < dragDistance * Screen::size().y / 1080) return;
        event.dragging = true;
        Tell(event.dragged.get(), event, &HandlesBeginDrag::OnBeginDrag);
        if (event.pressed != event.dragged)
            Tell(std::exchange(event.pressed, nullptr).get(), event, &HandlesUp::OnPointerUp);
    }
    if (!event.released) Tell(event.dragged.get(), event, &HandlesDrag::OnDrag);
}

void InputModule::Release(PointerEvent& event) {
    event.released = true;
    Tell(event.pressed.get(), event, &HandlesUp::OnPointerUp);
    SceneObject* target = event.hit.object.get();
    if (event.canClick && event.pressed && event.pressed == FindHandler<HandlesClick>(target)) {
        Tell(event.pressed.get(), event, &HandlesClick::OnPointerClick);
    } else if (event.dragging && event.dragged) {
        TellNearest(target, event, &HandlesDrop::OnDrop);
    }
    if (event.dragging) Tell(event.dragged.get(), event, &HandlesEndDrag::OnEndDrag);
    event.dragging = false;
    Tell(event.left_.get(), event, &HandlesExit::OnPointerExit);
}

void InputModule::Scroll() {
    if (Wheel::turned() == Vec2(0)) return;
    const Ref<PointerEvent> event = PointerEvent::Create(PointerEvent::noFinger, Wheel::position());
    event->scroll = Wheel::turned();
    event->hit = Look(*event);
    TellNearest(event->hit.object.get(), *event, &HandlesScroll::OnScroll);
}

}  // namespace engine
