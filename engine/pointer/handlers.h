// What components fill in to hear of fingers.
//
// An event goes to the nearest object, from the touched one upwards, that has a running component for its
// kind. All of these get it, in the order in which they were added. Press, click and drag each find their own
// object.
#pragma once

#include "engine/pointer/pointer_event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace engine {

class PointerHandler {
 public:
    virtual ~PointerHandler() = default;
};

// A finger came down. Without such a handler, the press belongs to the nearest that handles clicks.
struct HandlesDown : PointerHandler {
    virtual void OnPointerDown(PointerEvent& event) = 0;
};
// The finger went up, wherever it was by then; only told to the object that was pressed. Also when a drag
// takes the finger to another object.
struct HandlesUp : PointerHandler {
    virtual void OnPointerUp(PointerEvent& event) = 0;
};
// The finger went up over what it had pressed.
struct HandlesClick : PointerHandler {
    virtual void OnPointerClick(PointerEvent& event) = 0;
};

// A finger that is down came over the object, or left it. It also comes at the press, and leaves after the
// release.
struct HandlesEnter : PointerHandler {
    virtual void OnPointerEnter(PointerEvent& event) = 0;
};
struct HandlesExit : PointerHandler {
    virtual void OnPointerExit(PointerEvent& event) = 0;
};

// The finger moves with the object in its hold. Who handles this gets the others of the drag, too.
struct HandlesDrag : PointerHandler {
    virtual void OnDrag(PointerEvent& event) = 0;
};
// A finger came down that may begin a drag.
struct HandlesPotentialDrag : PointerHandler {
    virtual void OnPotentialDrag(PointerEvent& event) = 0;
};
struct HandlesBeginDrag : PointerHandler {
    virtual void OnBeginDrag(PointerEvent& event) = 0;
};
struct HandlesEndDrag : PointerHandler {
    virtual void OnEndDrag(PointerEvent& event) = 0;
};
// Something that was dragged is let go over the object.
struct HandlesDrop : PointerHandler {
    virtual void OnDrop(PointerEvent& event) = 0;
};

// The wheel of the mouse was turned over the object.
struct HandlesScroll : PointerHandler {
    virtual void OnScroll(PointerEvent& event) = 0;
};

// --- To pass events on by hand

// Hands an event to all running handlers of its kind on an object: Tell(target, event, &HandlesDrag::OnDrag).
// One that throws ends only itself. An object that is null or destroyed hears nothing.
template <class Handler>
void Tell(const SceneObject* target, PointerEvent& event, void (Handler::*handler)(PointerEvent&)) {
    if (!target || target->leaving()) return;
    for (Handler* each : target->GetAll<Handler>()) {
        auto& component = dynamic_cast<Component&>(*each);
        if (component.running()) RunGuarded(&component, "a touch", [&] { (each->*handler)(event); });
    }
}

// The nearest object, from this one upwards, that has a running handler of that kind; null when there is
// none.
template <class Handler>
SceneObject* FindHandler(SceneObject* from) {
    for (SceneObject* at = from; at; at = at->parent())
        for (Handler* each : at->GetAll<Handler>())
            if (auto& component = dynamic_cast<Component&>(*each);
                component.running() && !component.leaving())
                return at;
    return nullptr;
}

}  // namespace engine
