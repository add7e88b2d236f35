// The key of the beauty box: a touch opens the box.
#pragma once

#include "engine/scene/component.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

using namespace engine;

class CustumActionAfterDragBeautyBoxKey final : public Component, public ICustomActionContact {
 public:
    HEARS(EnterCustomActionContact)
};

}  // namespace game::Sandbox
