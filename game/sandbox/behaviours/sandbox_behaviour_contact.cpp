#include "game/sandbox/behaviours/sandbox_behaviour_contact.h"

namespace game::Sandbox {

BEHAVIOUR(SandBoxBehaviorContact);

bool SandBoxBehaviorContact::Filt() const {
    if (receiver().configs.contact.allowAllDragableObject) return giver().configs.drag.isGiver;
    if (receiver().slotTag != SandboxSlot::SlotTag::Contact || !giver().configs.contact.isContact)
        return false;
    // Food does nothing by itself. It is not kept from a mouth by what does nothing, either.
    const auto& food = giver().configs.feed;
    return !food.isGiver || food.isLiquid || receiverObject().object().Get<ICustomActionContact>();
}

bool SandBoxBehaviorContact::Overlap() const {
    const SceneObject* tip = giver().configs.contact.contactPoint.get();
    const bool byItself = receiver().configs.contact.allowAllDragableObject || !tip;
    return receiver().Covers((byItself ? giver().object() : *tip).worldPosition());
}

void SandBoxBehaviorContact::OnEnter(const BehaviourArgs*) {
    TellBoth(&ICustomActionContact::EnterCustomActionContact);
}
void SandBoxBehaviorContact::OnStart(const BehaviourArgs*) {
    TellBoth(&ICustomActionContact::StartCustomActionContact);
}
void SandBoxBehaviorContact::OnEnd() { TellBoth(&ICustomActionContact::EndCustomActionContact); }

}  // namespace game::Sandbox
