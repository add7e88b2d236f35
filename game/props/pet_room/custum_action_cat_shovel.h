// Clears away what pets have left.
#pragma once

#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustumActionCatShovel final : public Component, public ICustomActionContact {
 public:
    HEARS(EnterCustomActionContact)
};

}  // namespace game::Sandbox
