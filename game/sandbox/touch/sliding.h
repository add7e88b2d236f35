// What can't be carried, but pushed to and fro: a cart on the floor, a curtain on its rod. It is heard while
// it moves.
#pragma once

#include <string>

#include "engine/motion/routine.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/touch/sandbox_drag_trigger.h"

namespace game::Sandbox {

struct Sliding {
    // How far it goes, counted from where the scene has it.
    float minOffsetX = 0, maxOffsetX = 0;
    // Goes on until the other one ends it.
    std::string sound, stopSound;
    // Where both come from.
    Ref<SceneObject> soundsTF;
};

// Lets a thing follow the finger that has come down on the trigger, for as long as that holds it. A tap moves
// nothing.
Routine Slide(Ref<SandboxObject> thing, Ref<SandboxDragTrigger> trigger, Sliding how);

}  // namespace game::Sandbox
