#include "game/sandbox/behaviours/sandbox_behaviour_hold.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>

#include "engine/motion/sequence.h"
#include "game/sandbox/behaviours/people_limit.h"
#include "game/sandbox/behaviours/sandbox_behaviour_sleep.h"
#include "game/sandbox/behaviours/sandbox_behaviour_swimming.h"
#include "game/sandbox/behaviours/sight.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/records/sandbox_object_data.h"

namespace game::Sandbox {

BEHAVIOUR(SandboxBehaviourHold);

using SlotTag = SandboxSlot::SlotTag;

bool SandboxBehaviourHold::Filt() const {
    return giver().configs.hold.isGiver && receiver().slotTag == SlotTag::Hand;
}

bool SandboxBehaviourHold::IsEnabled() const {
    if (!giver().configs.hold.canHold || receiver().isFull()) return false;
    const SandboxObject& holder = receiverObject();
    if (Sight::IsHuman(giver())) {
        // Neither children nor the gingerbread man, who is led himself, lead anybody.
        const IPerson* person = holder.person();
        if (person ? !person->isAdult() : Sight::IsHuman(holder) && holder.configs.hold.isGiver) return false;
        // Beside a chair or a carpet, they would hang in the air.
        const SandboxSlot* place = holder.belongSlot.get();
        if (place && (place->slotTag == SlotTag::Seat || place->slotTag == SlotTag::Platform)) return false;
        // Who is put into the cart stands in it, whoever is beside them.
        if (IPeopleCart::instance && holder.LiesIn(IPeopleCart::instance->cart())) return false;
    }
    // The hand that has risen to a thing keeps it, wherever that is held now.
    if (status() != BehaviourStatus::Entered && !IsNearestFree()) return false;
    // Who sleeps holds nothing, and what hands hold below the water is lost to sight.
    const SandboxBehaviour* now = holder.currentBehaviour.get();
    const bool isBusy =
        dynamic_cast<const SandboxBehaviourSleep*>(now) || dynamic_cast<const SandboxBehaviourSwimming*>(now);
    return !isBusy || now->status() != BehaviourStatus::Started;
}

bool SandboxBehaviourHold::Overlap() const {
    const SandboxSlot& body = *giver().mainSlot();
    const Vec2 thing = body.object().worldPosition();
    // Whoever is held by the head is a little above the ground, on which both will stand.
    constexpr float little = 1.5f;
    const float height = thing.y - receiverObject().object().worldPosition().y;
    const Vec2 up{0, giver().person() && height < little ? std::max(height, 0.f) : 0};
    const auto meets = [&](const SandboxSlot& hand, Vec2 place) {
        return body.Covers(place) || body.Covers(place + up) ||
               hand.Covers(thing + Vec2(hand.object().worldPosition()) - place);
    };
    // The arm rises to what is held to it, and the hand with it.
    if (status() == BehaviourStatus::Entered &&
        meets(receiver(), receiverObject().object().ToWorld(reachedFrom_)))
        return true;
    const Vec2 middle = body.middle();
    if (giver().person()) {
        // Whoever is held between the hands can take either.
        const Vec2 hand = receiver().object().worldPosition();
        const float chest = receiverObject().object().worldPosition().x;
        if (std::abs(middle.x - chest) < std::abs(hand.x - chest) && receiver().Covers({hand.x, middle.y}))
            return true;
    } else if (const Collider* all = receiver().main()->eventCollider()) {
        // Small children need not find the hand: all that is seen of somebody will do. At the feet, it stands
        // on the floor.
        constexpr float feet = 0.2f;
        if (middle.y > glm::mix(all->bounds().min.y, all->bounds().max.y, feet) &&
            (receiver().main()->IsUnder(giver()) || Sight::IsDrawnAt(receiverObject(), middle)))
            return true;
    }
    // What is held to a full hand goes to the other one, but nobody jumps across somebody.
    return std::ranges::any_of(receiverObject().slots(), [&](const SandboxSlot* each) {
        const bool counts = each == &receiver() || !giver().person();
        return counts && each->slotTag == receiver().slotTag && meets(*each, each->object().worldPosition());
    });
}

float SandboxBehaviourHold::WayToHand() const {
    const Vec2 middle = giver().mainSlot()->middle();
    float way = glm::distance(middle, receiverObject().object().ToWorld(reachedFrom_));
    for (const SandboxSlot* other : receiverObject().slots())
        if (other != &receiver() && other->slotTag == SlotTag::Hand && other->isFull())
            way = std::min(way, glm::distance(middle, Vec2(other->object().worldPosition())));
    return way;
}

SandboxBehaviourHold::Grip SandboxBehaviourHold::grip() const {
    const auto& hold = giver().configs.hold;
    const bool isRight = receiver().object().name() == "HandR";
    Vec2 position = hold.holdOffset * Vec2(isRight ? -1 : 1, 1);
    if (giver().person()) {
        // Beside somebody small they stand on the same ground.
        const Vec2 hand = receiver().object().worldPosition(),
                   foot = receiverObject().object().worldPosition();
        position.y = std::max(position.y, receiver().object().ToLocal(Vec2(hand.x, foot.y)).y);
    }
    if (!isRight) return {position, hold.holdAngle, {}};
    if (!hold.isFlip)
        return {position, (giver().configs.property.isStick ? 180.f : 360.f) - hold.holdAngle, {}};
    return {position, -hold.holdAngle, giver().ownScale() * Vec2(-1, 1)};
}

Vec2 SandboxBehaviourHold::EndAt(Vec2) const { return receiver().object().ToWorld(grip().position); }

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
    // The arm hasn't risen yet, and people hang from it by where they stood.
    const auto& before = giver().objectSerializeInfo().LocalPosition;
    giver().localPosition(giver().person() && before ? *before : held.position);
    giver().localEulerAngles(held.angle);
    if (held.scale) giver().localScale(*held.scale);
    TellReceiver(&ICustomActionHold::EnterCustomActionHold);
    TellReceiver(&ICustomActionHold::StartCustomActionHold);
}

}  // namespace game::Sandbox
