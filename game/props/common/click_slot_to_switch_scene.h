// A door: a tap on the slot beside it leads to another page.
#pragma once

#include "engine/scene/component.h"
#include "game/foundation/page_number.h"

namespace game::Sandbox {

using namespace engine;

class ClickSlotToSwitchScene final : public Component {
 public:
    // None leads nowhere.
    PageNumber pageNumber = PageNumber::None;

    FIELDS(pageNumber)

    void OnFirstFrame() override;

 private:
    void Enter();
};

}  // namespace game::Sandbox
