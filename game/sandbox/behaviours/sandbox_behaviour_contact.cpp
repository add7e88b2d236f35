#include "game/sandbox/behaviours/sandbox_behaviour_contact.h"

#include <algorithm>
#include <array>

namespace game::Sandbox {

BEHAVIOUR(SandBoxBehaviorContact);

namespace {

bool IsSolidFood(const SandboxObject& thing) {
    return thing.configs.feed.isGiver && !thing.configs.feed.isLiquid;
}

// Does anything happen to it, or by it, where it touches something? All solid food has a hook that only lets
// it fall.
bool Reacts(const SandboxObject& thing) {
    return thing.object().GetAll<ICustomActionContact>().size() > (IsSolidFood(thing) ? 1 : 0);
}

}  // namespace

bool SandBoxBehaviorContact::Filt() const {
    if (receiver().configs.contact.allowAllDragableObject) return giver().configs.drag.isGiver;
    if (receiver().slotTag != SandboxSlot::SlotTag::Contact || !giver().configs.contact.isContact)
        return false;
    // No bowl keeps food from the mouth behind it by a touch that means nothing.
    return !IsSolidFood(giver()) || Reacts(giver()) || Reacts(receiverObject());
}

bool SandBoxBehaviorContact::Overlap() const {
    const SceneObject* tip = giver().configs.contact.contactPoint.get();
    if (receiver().configs.contact.allowAllDragableObject || !tip) return receiver().IsUnder(giver());
    // What runs out falls straight down.
    const Vec2 opening = tip->worldPosition(), stream{0, giver().configs.contact.streamLength};
    return std::ranges::any_of(std::array{0.f, 0.25f, 0.5f, 0.75f, 1.f},
                               [&](float part) { return receiver().Covers(opening - stream * part); });
}

void SandBoxBehaviorContact::OnEnter(const BehaviourArgs*) {
    TellBoth(&ICustomActionContact::EnterCustomActionContact);
}
void SandBoxBehaviorContact::OnStart(const BehaviourArgs*) {
    TellBoth(&ICustomActionContact::StartCustomActionContact);
    if (!complete() || status() != BehaviourStatus::Started) return;
    // No hook took it over. It doesn't stay in the air, nor behind what it was held to.
    const Vec2 here = giver().object().worldPosition(), foot = receiverObject().object().worldPosition();
    EndAndLand({here.x, std::min(here.y, foot.y)});
}
void SandBoxBehaviorContact::OnEnd() { TellBoth(&ICustomActionContact::EndCustomActionContact); }

}  // namespace game::Sandbox
