// How fingers reach a thing: a short tap is a click on a slot, a longer press or a movement picks the thing
// up.
#pragma once

#include "engine/pointer/pointer_event.h"
#include "game/sandbox/objects/sandbox_slot.h"

namespace game::Sandbox {

class SlotGesture {
 public:
    // Lets fingers carry the thing by its main slot, if it can be carried.
    static void Install(SandboxSlot& mainSlot);
    // Lets fingers tap a slot.
    static void InstallClick(SandboxSlot& slot);
};

}  // namespace game::Sandbox
