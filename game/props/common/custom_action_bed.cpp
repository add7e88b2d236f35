#include "game/props/common/custom_action_bed.h"

#include "game/sandbox/objects/sandbox_object_maskable.h"

namespace game::Sandbox {

COMPONENT(CustomActionBed, "Sandbox.CustomActionBed");

int CustomActionBed::SleepCount() const {
    int count = 0;
    if (const auto* bed = object().Get<SandboxObject>())
        for (const SandboxSlot* slot : bed->slots())
            if (slot->slotTag == SandboxSlot::SlotTag::Bed) count += slot->objectCount();
    return count;
}

void CustomActionBed::CoverSleepers() {
    if (!QuiltRoot) return;
    const bool folded = SleepCount() > 0;
    QuiltRoot->NeedPath("QuiltFold").active(folded);
    QuiltRoot->NeedPath("Quilt").active(!folded);
}

void CustomActionBed::StartCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                                  SandboxBehaviour& behaviour) {
    for (auto* sleeper : giver.object().GetAll<ICustomActionSleep>())
        sleeper->StartCustomActionSleep(receiver, giver, behaviour);
}

void CustomActionBed::EndCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                                SandboxBehaviour& behaviour) {
    for (auto* sleeper : giver.object().GetAll<ICustomActionSleep>())
        sleeper->EndCustomActionSleep(receiver, giver, behaviour);
}

void CustomActionBed::StartCustomActionSleep(SandboxSlot&, SandboxObject& giver, SandboxBehaviour&) {
    if (maskInteraction != MaskMode::None)
        SandboxObjectMaskable::GetMaskable(giver).SetMask(maskInteraction, false, true);
}

}  // namespace game::Sandbox
