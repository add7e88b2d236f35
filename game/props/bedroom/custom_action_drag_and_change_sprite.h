// It looks different while it is carried: an umbrella opens.
#pragma once

#include "game/props/common/switch_active_child.h"
#include "game/sandbox/behaviours/custom_actions.h"

namespace game::Sandbox {

class CustomActionDragAndChangeSprite final : public Component, public ICustomActionDrag {
 public:
    // Both looks lie below it. It stands on no slot, or the look in hand would be kept for tomorrow.
    Ref<SwitchActiveChild> swtich;
    FIELDS(swtich)

    void StartCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override { swtich->Switch(); }
    void EndCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override { swtich->Switch(); }
};

}  // namespace game::Sandbox
