#include "game/props/pet_room/custum_action_after_place_towel.h"

#include "game/props/common/custom_action_towel.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

COMPONENT(CustumActionAfterPlaceTowel, "CustumActionAfterPlaceTowel");

static bool HangsThere(const SandboxSlot& slot, const SandboxObject& thing) {
    return slot.object().name() == "HangContainer" && (thing.variety == "Towel" || thing.variety == "Sponge");
}

void CustumActionAfterPlaceTowel::OnFirstFrame() {
    // There is as much room for it as it needs when it hangs.
    Need<SandboxObject>().onSlotAddObject.Add(this, [](const SandboxSlot& slot, const SandboxObject& thing) {
        if (HangsThere(slot, thing)) thing.Need<CustomActionTowel>().UpdateTowel(CustomActionTowel::Hang);
    });
}

void CustumActionAfterPlaceTowel::StartCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                                              SandboxBehaviour& behaviour) {
    if (!HangsThere(receiver, giver)) return;
    // Its parts lie between those of the hook.
    receiver.sortingGroup().enabled(false);
    giver.sortingGroup().enabled(false);
    giver.Need<CustomActionTowel>().UpdateTowel(CustomActionTowel::Hang);
    if (!behaviour.isDeserializing()) giver.Save();
}

void CustumActionAfterPlaceTowel::EndCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                                            SandboxBehaviour&) {
    if (!HangsThere(receiver, giver)) return;
    if (receiver.objectCount() == 0) receiver.sortingGroup().enabled(true);
    giver.sortingGroup().enabled(true);
}

}  // namespace game::Sandbox
