// How somebody begins to dance. Who sits in an egg doesn't.
#pragma once

#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

// People are not ready at once when the page opens: the floor waits for them.
void BeginToDance(SandboxObject& dancer, Component& floor);

}  // namespace game::Sandbox
