// A bin or a pot that takes everything decides by itself what becomes of a thing that was let go on it.
#pragma once

#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// Ends whatever way the thing's own hooks have sent it on: it lies free where it is, and nothing else moves
// it. Who takes it calls this first.
void TakeOver(SandboxObject& giver);

}  // namespace game::Sandbox
