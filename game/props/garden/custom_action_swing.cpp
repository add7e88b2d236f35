#include "game/props/garden/custom_action_swing.h"

#include "game/sandbox/behaviours/sandbox_behaviour.h"

namespace game::Sandbox {

COMPONENT(CustomActionSwing, "P004.CustomActionSwing");

static bool IsPlaceOfSwing(const SandboxSlot& slot) {
    return slot.object().name() == "Container" || slot.object().name() == "HumanContainer";
}

bool CustomActionSwing::isShown(std::string_view look) const {
    const SceneObject* child = switcher->object().child(switcher->currentIndex);
    return child && child->name() == look;
}

void CustomActionSwing::Begin(const SandboxSlot& receiver) const {
    if (IsPlaceOfSwing(receiver) && isShown("Close")) switcher->Switch();
}

void CustomActionSwing::CheckEnd(const SandboxSlot& receiver, const SandboxBehaviour& behaviour) const {
    if (!IsPlaceOfSwing(receiver) || behaviour.lastStatus() != BehaviourStatus::Started) return;
    const SandboxObject& swing = *receiver.sandboxObject();
    const bool isEmpty =
        swing.FindSlot("Container")->objectCount() + swing.FindSlot("HumanContainer")->objectCount() == 0;
    if (isEmpty && isShown("Open")) switcher->Switch();
}

}  // namespace game::Sandbox
