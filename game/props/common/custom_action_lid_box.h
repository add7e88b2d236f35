// A box into which things go only while its lid is open.
#pragma once

#include "game/props/common/switch_active_child.h"
#include "game/sandbox/objects/sandbox_slot.h"

namespace game::Sandbox {

class CustomActionLidBox final : public Component {
 public:
    Ref<SandboxSlot> containerSlot;
    // The lid's own top, where there is one to stand on. What stands there slides off when it opens.
    Ref<SandboxSlot> lidSlot;
    // Shows the lid; it is open while that shows the child "Open".
    Ref<SwitchActiveChild> switcher;

    FIELDS(containerSlot, lidSlot, switcher)

    void OnFirstFrame() override;

 private:
    void Follow(int shown) const;
};

}  // namespace game::Sandbox
