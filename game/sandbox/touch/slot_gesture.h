// How fingers reach a thing: a short tap is a click on a slot, a longer press or a movement picks the thing
// up. It sits on the main slot of what can be carried.
#pragma once

#include "engine/pointer/pointer_event.h"
#include "game/sandbox/objects/sandbox_slot.h"

namespace game::Sandbox {

class SandboxBehaviourDrag;

class SlotGesture final : public Component {
 public:
    // Lets fingers carry the thing by its main slot, if it can be carried.
    static void Install(SandboxSlot& mainSlot);
    // Lets fingers tap a slot.
    static void InstallClick(SandboxSlot& slot);

 private:
    // A finger on a door or a button carries the whole thing, too.
    static void PassOnDrags(SandboxSlot& from, SandboxSlot& main);
    static void Click(SandboxSlot& slot);

    void Press(PointerEvent& finger);
    Routine PickUpWhenHeldStill(Ref<PointerEvent> finger);
    void BeginDrag(PointerEvent& finger);
    void Drag(PointerEvent& finger);
    // What the list gets that the thing lies in. True while the gesture is the list's.
    bool LendToThief(PointerEvent& finger);
    void EndDrag(PointerEvent& finger);
    void Release();

    void PickUp(PointerEvent& finger);
    // Null once it can't be carried any more.
    SandboxBehaviourDrag* drag() const;
    bool MayDrag() const;
    // Did this finger press the thing? Another one may have come down while it was held.
    bool IsHeldBy(const PointerEvent& finger) const;

    Ref<SandboxSlot> slot_;
    RoutineHandle holding_;
    // Where the finger came down, in screen pixels, and how far it has come since, in units.
    Vec2 pointerDownPosition_{0, 0};
    float dragLength_ = 0;
    // False from a refusal to the next drag.
    bool canDrag_ = true;
};

}  // namespace game::Sandbox
