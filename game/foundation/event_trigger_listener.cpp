/*
 * Hands pointer events on to whoever listens on an object. Get adds the listener when it is
 * missing, so handlers can be hung on any object.
 */
#include "game/foundation/event_trigger_listener.h"

#include "engine/ui/graphic.h"

namespace game::PAVEN::MODULE {

COMPONENT(EventTriggerListener, "PAVEN.MODULE.EventTriggerListener");

EventTriggerListener& EventTriggerListener::Get(SceneObject& object) {
    return *object.GetOrAdd<EventTriggerListener>();
}

void EventTriggerListener::Remove(SceneObject& object) { Destroy(object.Get<EventTriggerListener>()); }

void EventTriggerListener::Remove(Graphic& graphic) { Remove(graphic.object()); }

void EventTriggerListener::SetCommonClick(PointerDelegate::Handler onPointDown,
                                          PointerDelegate::Handler onPointUp) {
    // Cleared first, so that a second call replaces the handlers of the first instead of doubling
    // them.
    OnDown.Clear();
    OnDown.Add(std::move(onPointDown));
    OnUp.Clear();
    OnUp.Add(std::move(onPointUp));
}

void EventTriggerListener::OnPointerClick(PointerEvent& event) {
    OnClick(object(), event);
    OnTarnClick();
}

}  // namespace game::PAVEN::MODULE
