// A picture of a pet on the wall. A tap shows where that pet is.
#pragma once

#include <string>

#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustumActionPetSketch final : public Component, public ICustomActionDrag {
 public:
    std::string petKey;

    FIELDS(petKey)

    void FindEgg() const;
    void OnFirstFrame() override;

 private:
    static void ScrollScrollRectToObject(const SandboxObject& egg);
};

}  // namespace game::Sandbox
