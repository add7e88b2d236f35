#include "game/props/common/custom_action_slots_mutex.h"

#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

COMPONENT(CustomActionSlotsMutex, "Sandbox.CustomActionSlotsMutex");

void CustomActionSlotsMutex::CloseOthers(const SandboxSlot& used) const {
    if (&used.sandboxObject()->object() != &object()) return;
    // Two fingers may use two of them at once: nobody vanishes with a place that is taken.
    for (const Ref<SandboxSlot>& slot : slots)
        slot->object().active(slot == &used || slot->objectCount() > 0);
}

void CustomActionSlotsMutex::OpenAll(const SandboxSlot& left, const SandboxBehaviour& behaviour) const {
    const bool wasUsed = behaviour.lastStatus() == BehaviourStatus::Started;
    if (&left.sandboxObject()->object() != &object() || !wasUsed || left.objectCount() > 0) return;
    for (const Ref<SandboxSlot>& slot : slots) slot->object().active(true);
}

void CustomActionSlotsMutex::StartCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject&,
                                                         SandboxBehaviour&) {
    CloseOthers(receiver);
}
void CustomActionSlotsMutex::EndCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject&,
                                                       SandboxBehaviour& behaviour) {
    OpenAll(receiver, behaviour);
}
void CustomActionSlotsMutex::StartCustomActionSit(SandboxSlot& receiver, SandboxObject&, SandboxBehaviour&) {
    CloseOthers(receiver);
}
void CustomActionSlotsMutex::EndCustomActionSit(SandboxSlot& receiver, SandboxObject&,
                                                SandboxBehaviour& behaviour) {
    OpenAll(receiver, behaviour);
}

}  // namespace game::Sandbox
