// A bin or a pot that takes everything decides by itself what becomes of a thing that was let go on it.
#pragma once

#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// Ends whatever way the thing's own hooks have sent it on: it lies free where it is, and nothing else moves
// it. Who takes it calls this first.
void TakeOver(SandboxObject& giver);

// All that lies in a thing comes out, as large and upright as it was at first, and lands below it. What is
// packed away in it stays there.
void TakeAllOut(const SandboxObject& holder);

}  // namespace game::Sandbox
