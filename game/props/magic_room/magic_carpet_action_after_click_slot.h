// The magic carpet takes off when it is tapped, or when somebody gets on, and has another pattern each time.
#pragma once

#include "game/props/common/bob.h"
#include "game/props/common/switch_active_child.h"
#include "game/sandbox/behaviours/custom_actions.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class MagicCarpetActionAfterClickSlot final : public Bob, public ICustomActionAfterPlace {
 public:
    // Its patterns.
    Ref<SwitchActiveChild> switchActiveChild;
    // Where it is tapped, and where people stand on it.
    Ref<SandboxSlot> slot, container;
    // What is seen while it flies.
    Ref<SceneObject> parGO;

    MORE_FIELDS(Bob, switchActiveChild, slot, container, parGO)

    void OnFirstFrame() override;
    HEARS(StartCustomActionAfterPlace)
    HEARS(EndCustomActionAfterPlace)

 private:
    void ShowNextPattern();
    void TakeOff();
    void Land();
};

}  // namespace game::Sandbox
