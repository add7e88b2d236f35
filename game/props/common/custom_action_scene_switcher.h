// A door with a bubble over it that shows where it leads. The bubble can be tapped, too.
#pragma once

#include "engine/scene/component.h"
#include "game/foundation/page_number.h"

namespace game::Sandbox {

using namespace engine;

// Stands on a thing with the slots "ClickSlot", which has a ClickSlotToSwitchScene, and "Bubble".
class CustomActionSceneSwitcher final : public Component {
 public:
    void OnFirstFrame() override;

 private:
    void SetIcon(PageNumber pageNumber) const;
};

}  // namespace game::Sandbox
