#include "game/props/common/click_slot_to_switch_active_child.h"

#include "game/sandbox/objects/sandbox_slot.h"
#include "game/sandbox/records/memory.h"

namespace game::Sandbox {

COMPONENT(ClickSlotToSwitchActiveChild, "Sandbox.ClickSlotToSwitchActiveChild");

void ClickSlotToSwitchActiveChild::OnCreate() {
    if (!switchActiveChild) switchActiveChild = object().GetOrAdd<SwitchActiveChild>();
}

void ClickSlotToSwitchActiveChild::OnFirstFrame() {
    Need<SandboxSlot>().onClick().Add(this, [this] {
        switchActiveChild->Switch();
        Save(*this);
    });
}

void ClickSlotToSwitchActiveChild::Serialize() {
    if (isDeeper()) switchActiveChild->Serialize();
}

void ClickSlotToSwitchActiveChild::Deserialize() {
    if (isDeeper()) switchActiveChild->Deserialize();
}

}  // namespace game::Sandbox
