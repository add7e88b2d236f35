// A tap on the slot beside it shows the next look, which the child finds again tomorrow.
#pragma once

#include "game/props/common/switch_active_child.h"

namespace game::Sandbox {

class ClickSlotToSwitchActiveChild final : public Component, public IObjectSerializable {
 public:
    // Without one, it gets one on its own object.
    Ref<SwitchActiveChild> switchActiveChild;

    FIELDS(switchActiveChild)

    void OnCreate() override;
    void OnFirstFrame() override;
    // What stands on a slot is asked by itself; looks deeper within the thing are not.
    void Serialize() override;
    void Deserialize() override;

 private:
    bool isDeeper() const { return &switchActiveChild->object() != &object(); }
};

}  // namespace game::Sandbox
