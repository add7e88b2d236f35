/*
 * Lets a finger slide a part between two horizontal offsets, and keeps its place. RestrictedDrag
 * starts the slide when a pointer goes down and asks the part to save when it goes up;
 * RestrictedDragSerialization writes and reads the local position, x and y under keys of their
 * own.
 */
#include "game/props/common/restricted_drag.h"

#include <cmath>

#include "game/sandbox/records/memory.h"
#include "game/sandbox/touch/sliding.h"

namespace game::Sandbox {

COMPONENT(RestrictedDrag, "RestrictedDrag");
COMPONENT(RestrictedDragSerialization, "RestrictedDragSerialization");

void RestrictedDrag::OnFirstFrame() {
    const Ref<SandboxObject> part = *Need<SandboxSlot>().sandboxObject();
    auto& fingers =
        *(dragTF ? *dragTF : part->object().NeedBelow("DragCollider")).GetOrAdd<SandboxDragTrigger>();
    fingers.onPointerDown.Add(this, [=, this, &fingers](PointerEvent&) {
        if (!canBeOnDrag) return;
        // The slide runs on the part but under this handle, so a new touch replaces a slide that
        // still runs.
        part->Restart(sliding_, Slide(part, fingers,
                                      {.minOffsetX = minOffsetX,
                                       .maxOffsetX = maxOffsetX,
                                       .sound = dragSoundEventName,
                                       .stopSound = dragSoundStopEventName,
                                       .soundsTF = soundsTF}));
    });
    // Also when the page goes under the finger.
    fingers.onPointerUp.Add(this, [=, this](PointerEvent&) {
        // A touch that came while canBeOnDrag was off has started no slide, so there is nothing to
        // save.
        if (sliding_.running()) part->Save();
    });
}

void RestrictedDragSerialization::Serialize() {
    const Vec2 place = Need<SandboxSlot>().sandboxObject()->localPosition();
    Remember(*this, place.x, "_HCx");
    Remember(*this, place.y, "_HCy");
}

void RestrictedDragSerialization::Deserialize() {
    const auto x = Recall<float>(*this, "_HCx"), y = Recall<float>(*this, "_HCy");
    // Both numbers must be there and finite; with only one of them the part stays where it is.
    if (x && y && std::isfinite(*x) && std::isfinite(*y))
        Need<SandboxSlot>().sandboxObject()->localPosition({*x, *y});
}

}  // namespace game::Sandbox
