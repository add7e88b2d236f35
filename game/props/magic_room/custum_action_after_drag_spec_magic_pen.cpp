#include "game/props/magic_room/custum_action_after_drag_spec_magic_pen.h"

#include "engine/animation/animator.h"
#include "game/sandbox/objects/sandbox_object.h"
#include "game/sandbox/touch/track_interact.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

COMPONENT(CustumActionAfterDragSpecMagicPen, "CustumActionAfterDragSpecMagicPen");

static bool IsPaper(const SandboxSlot& slot) {
    return slot.sandboxObject()->variety == "PaperTxt" && slot.object().name() == "bookArea";
}

void CustumActionAfterDragSpecMagicPen::EnterCustomActionContact(SandboxSlot& receiver, SandboxObject& giver,
                                                                 SandboxBehaviour&) {
    if (!IsPaper(receiver)) return;
    TrackInteract(giver, receiver.sandboxObject()->path);
    const bool writes = giver.variety == "SpecMagicPen";
    SoundManager::PlaySound(writes ? "P007Magic_Write" : "P007Magic_Erase", soundsTF.get());
    receiver.main()->object().NeedPath("SpinePart").Need<Animator>().SetBool("isIn", writes);
}

void CustumActionAfterDragSpecMagicPen::EndCustomActionContact(SandboxSlot& receiver, SandboxObject&,
                                                               SandboxBehaviour&) {
    if (IsPaper(receiver)) SoundManager::PlaySound("P007Magic_Write_Stop", soundsTF.get());
}

}  // namespace game::Sandbox
