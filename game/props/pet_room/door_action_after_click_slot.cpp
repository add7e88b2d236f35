#include "game/props/pet_room/door_action_after_click_slot.h"

#include "game/frame/pages/function.h"
#include "game/sandbox/objects/sandbox_slot.h"

namespace game::Sandbox {

COMPONENT(DoorActionAfterClickSlot, "DoorActionAfterClickSlot");

void DoorActionAfterClickSlot::OnFirstFrame() {
    Need<SandboxSlot>().onClick().Add(this, [this] {
        if (pageNumber != PageNumber::None) Start(GoThrough());
    });
}

Routine DoorActionAfterClickSlot::GoThrough() {
    // The same tap may open or close it.
    co_await NextFrame();
    if (!openGo->active()) co_return;
    co_await Seconds(0.25);
    Function::GotoPage(pageNumber, true);
}

}  // namespace game::Sandbox
