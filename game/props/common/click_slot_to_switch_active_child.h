// A tap on the slot beside it shows the next look.
#pragma once

#include "game/props/common/switch_active_child.h"

namespace game::Sandbox {

class ClickSlotToSwitchActiveChild final : public Component {
 public:
    // Without one, it gets one on its own object.
    Ref<SwitchActiveChild> switchActiveChild;

    FIELDS(switchActiveChild)

    void OnCreate() override;
    void OnFirstFrame() override;
};

}  // namespace game::Sandbox
