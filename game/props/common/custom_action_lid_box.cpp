#include "game/props/common/custom_action_lid_box.h"

#include "game/sandbox/behaviours/landing.h"

namespace game::Sandbox {

COMPONENT(CustomActionLidBox, "Sandbox.CustomActionLidBox");

void CustomActionLidBox::OnFirstFrame() {
    if (!switcher || !containerSlot) return;
    switcher->onSwitch.Add(this, [this](int shown) { Follow(shown); });
    Follow(switcher->currentIndex);
}

void CustomActionLidBox::Follow(int shown) const {
    const SceneObject& lid = switcher->object();
    const bool isOpen = shown >= 0 && shown < lid.childCount() && lid.child(shown)->name() == "Open";
    containerSlot->object().active(isOpen);
    if (!lidSlot) return;
    if (isOpen)
        for (SandboxObject* thing : lidSlot->objects()) Landing::TakeOff(*thing, thing->initialLocalScale());
    lidSlot->object().active(!isOpen);
}

}  // namespace game::Sandbox
