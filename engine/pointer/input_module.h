// Turns what fingers do into events. A game may derive its own, and put it beside the event system.
#pragma once

#include <vector>

#include "engine/pointer/pointer_event.h"
#include "engine/scene/component.h"

namespace engine {

class InputModule : public Component {
 public:
    // Hands out the events of this frame. Called once a frame while the event system runs.
    virtual void Process();
    // Ends all presses and drags, as if each finger had gone up where there is nothing: no click follows.
    void Cancel();

    // The event of a finger that is down, or went up in this frame; null when there is none.
    PointerEvent* Find(int finger) const;

    void OnDisable() override { Cancel(); }

 protected:
    // The steps for one finger, in their order. Each can be replaced, and the standard one called from there.

    // Finds what lies under it.
    virtual Hit Look(const PointerEvent& event);
    // It came down.
    virtual void Press(PointerEvent& event);
    // Part of the press: finds who takes a drag that begins here, and says that one may come.
    virtual void PrepareDrag(PointerEvent& event);
    // It moved.
    virtual void Drag(PointerEvent& event);
    // It went up.
    virtual void Release(PointerEvent& event);

 private:
    // Tells who the finger leaves, and to whom it comes.
    void Point(PointerEvent& event, const Hit& hit);
    void Scroll();

    std::vector<Ref<PointerEvent>> events_;
};

}  // namespace engine
