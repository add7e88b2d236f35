// What the machine tells the program.
#pragma once

namespace engine {

// Hands on what came since the last call: fingers and keys, the focus, the way to the background, the wish to
// end.
void HandleEvents();

}  // namespace engine
