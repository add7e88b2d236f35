// A jug that pours while it is carried, and fills the bowls over which it comes.
#pragma once

#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class CustumActionDragLiquidFood final : public Component,
                                         public ICustomActionDrag,
                                         public ICustomActionContact {
 public:
    // What it looks like at rest, and while it pours.
    Ref<SceneObject> defaultTs, dragTs;

    FIELDS(defaultTs, dragTs)

    void OnFirstFrame() override { Pour(false); }
    void StartCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override { Pour(true); }
    void EndCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) override { Pour(false); }
    HEARS(EnterCustomActionContact)

 private:
    void Pour(bool pours) const {
        defaultTs->active(!pours);
        dragTs->active(pours);
    }
};

}  // namespace game::Sandbox
