// Food does not stay where it only touches something: it falls on, to the table or the ground. All food has
// it.
#pragma once

#include "engine/scene/component.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

using namespace engine;

class CustomActionFoodFall final : public Component, public ICustomActionContact {
 public:
    HEARS(StartCustomActionContact)
};

}  // namespace game::Sandbox
