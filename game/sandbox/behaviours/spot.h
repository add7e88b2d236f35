// Where in a place a thing lies: as near as possible to where it was let go, and nothing that matters is
// hidden.
#pragma once

#include "game/sandbox/behaviours/sight.h"

namespace game::Sandbox {

class LastingBehaviour;

struct Spot {
    // The best one for what is let go where it is now, or so far beside.
    static Spot Find(const LastingBehaviour& end, Vec2 aside = {0, 0});

    Vec2 place;
    // Right behind whom it stands there in a row. Null where it is before all.
    const SandboxObject* behind = nullptr;
    // What can't be seen then.
    Sight::Loss loss;
};

}  // namespace game::Sandbox
