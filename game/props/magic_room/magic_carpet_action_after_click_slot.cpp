/*
 * Lets the carpet bob in the air or lie still, switched by taps and by adults getting on and off.
 * Whether it flies is asked of Bob each time and not stored here, so both ways in share one state.
 * TakeOff and Land keep the particles in step with the movement.
 */
#include "game/props/magic_room/magic_carpet_action_after_click_slot.h"

#include <algorithm>

#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

COMPONENT(MagicCarpetActionAfterClickSlot, "MagicCarpetActionAfterClickSlot");

void MagicCarpetActionAfterClickSlot::OnFirstFrame() {
    slot->onClick().Add(this, [this] {
        if (isBobbing()) {
            Land();
        } else {
            ShowNextPattern();
            TakeOff();
        }
    });
}

void MagicCarpetActionAfterClickSlot::ShowNextPattern() {
    switchActiveChild->Switch();
    // Saved at once, so that the new pattern is kept.
    Need<SandboxObject>().Save();
}

void MagicCarpetActionAfterClickSlot::TakeOff() {
    parGO->active(true);
    Rise();
}

void MagicCarpetActionAfterClickSlot::Land() {
    parGO->active(false);
    ComeToRest();
}

void MagicCarpetActionAfterClickSlot::StartCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver,
                                                                  SandboxBehaviour& behaviour) {
    // A second adult neither changes the pattern nor starts the flight anew.
    if (giver.variety != "Adult" || isBobbing()) return;
    // Who is still on it tomorrow flies on the same one.
    if (!behaviour.isDeserializing()) ShowNextPattern();
    TakeOff();
}

void MagicCarpetActionAfterClickSlot::EndCustomActionAfterPlace(SandboxSlot&, SandboxObject& giver,
                                                                SandboxBehaviour& behaviour) {
    // Many are carried over it and don't get on.
    if (giver.variety != "Adult" || behaviour.lastStatus() != BehaviourStatus::Started) return;
    // The one who gets off must have left the container's list by now, or the carpet wouldn't
    // land.
    const bool isLast = std::ranges::none_of(
        container->objects(), [](const SandboxObject* each) { return each->variety == "Adult"; });
    // A tap may have brought it down earlier, with people still on it.
    if (isLast && isBobbing()) Land();
}

}  // namespace game::Sandbox
