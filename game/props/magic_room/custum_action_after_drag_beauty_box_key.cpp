#include "game/props/magic_room/custum_action_after_drag_beauty_box_key.h"

#include "game/props/magic_room/beauty_box_action_after_click_slot.h"
#include "game/sandbox/touch/track_interact.h"

namespace game::Sandbox {

COMPONENT(CustumActionAfterDragBeautyBoxKey, "CustumActionAfterDragBeautyBoxKey");

void CustumActionAfterDragBeautyBoxKey::EnterCustomActionContact(SandboxSlot& receiver, SandboxObject& giver,
                                                                 SandboxBehaviour&) {
    const SandboxObject& touched = *receiver.sandboxObject();
    auto* box = touched.object().Get<BeautyBoxActionAfterClickSlot>();
    if (!box) return;
    if (!box->isOpen()) box->Switch();
    TrackInteract(giver, touched.path);
}

}  // namespace game::Sandbox
