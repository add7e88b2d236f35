#include "game/sandbox/behaviours/sandbox_behaviour_hold.h"

#include "engine/motion/sequence.h"
#include "game/sandbox/behaviours/people_limit.h"
#include "game/sandbox/behaviours/sandbox_behaviour_sleep.h"
#include "game/sandbox/objects/interfaces.h"

namespace game::Sandbox {

BEHAVIOUR(SandboxBehaviourHold);

bool SandboxBehaviourHold::Filt() const {
    return giver().configs.hold.isGiver && receiver().slotTag == SandboxSlot::SlotTag::Hand;
}

bool SandboxBehaviourHold::IsEnabled() const {
    if (!giver().configs.hold.canHold || receiver().isFull()) return false;
    const SandboxObject& holder = receiverObject();
    if (giver().variety == "Adult" || giver().variety == "GingerbreadMan") {
        const IPerson* person = holder.person();
        if (person && !person->isAdult()) return false;
        if (holder.variety == "GingerbreadMan" && holder.configs.hold.isGiver) return false;
        // Who is put into the cart stands in it, whoever is beside them.
        if (IPeopleCart::instance && holder.LiesIn(IPeopleCart::instance->cart())) return false;
    }
    if (!IsNearestFree()) return false;
    const auto* sleep = dynamic_cast<SandboxBehaviourSleep*>(holder.currentBehaviour.get());
    return !sleep || sleep->status() != BehaviourStatus::Started;
}

bool SandboxBehaviourHold::Overlap() const {
    const SandboxSlot& body = *giver().mainSlot();
    const Vec2 hand = receiver().object().worldPosition(), thing = body.object().worldPosition();
    const auto meets = [&](Vec2 place) {
        return body.Covers(place) || receiver().Covers(thing + hand - place);
    };
    // The arm rises to what is held to it, and the hand with it.
    return meets(hand) ||
           (status() == BehaviourStatus::Entered && meets(receiverObject().object().ToWorld(reachedFrom_)));
}

SandboxBehaviourHold::Grip SandboxBehaviourHold::grip() const {
    const auto& hold = giver().configs.hold;
    if (receiver().object().name() != "HandR") return {hold.holdOffset, hold.holdAngle, {}};
    const Vec2 position = hold.holdOffset * Vec2(-1, 1);
    if (!hold.isFlip)
        return {position, (giver().configs.property.isStick ? 180.f : 360.f) - hold.holdAngle, {}};
    return {position, -hold.holdAngle, giver().ownScale() * Vec2(-1, 1)};
}

void SandboxBehaviourHold::OnEnter(const BehaviourArgs*) {
    reachedFrom_ = receiverObject().object().ToLocal(receiver().object().worldPosition());
    TellReceiver(&ICustomActionHold::EnterCustomActionHold);
}

void SandboxBehaviourHold::OnStart(const BehaviourArgs*) {
    receiver().AddObject(giver());
    const Grip held = grip();
    Sequence way;
    way.Append(SandboxObjectTween::DoLocalMove(giver(), held.position, 0.1f));
    way.Join(SandboxObjectTween::DoLocalRotate(giver(), held.angle, 0.2f));
    if (held.scale) way.Join(SandboxObjectTween::DoLocalScale(giver(), *held.scale, 0.1f));
    Travel(held.position, way);
    TellReceiver(&ICustomActionHold::StartCustomActionHold);
}

void SandboxBehaviourHold::OnEnd() { TellReceiver(&ICustomActionHold::EndCustomActionHold); }

void SandboxBehaviourHold::Deserialize() {
    receiver().AddObject(giver());
    const Grip held = grip();
    giver().localPosition(held.position);
    giver().localEulerAngles(held.angle);
    if (held.scale) giver().localScale(*held.scale);
    TellReceiver(&ICustomActionHold::EnterCustomActionHold);
    TellReceiver(&ICustomActionHold::StartCustomActionHold);
}

}  // namespace game::Sandbox
