#include "game/sandbox/behaviours/lasting_behaviour.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>

#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_data.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

void LastingBehaviour::Serialize() {
    SandboxObjectManager::SerializeObjectAndBehaviour(giver(), true, false);
    receiver().SaveRow();
}

bool LastingBehaviour::IsNearestFree() const {
    const auto way = [this](const SandboxSlot& place) {
        return std::abs(place.object().worldPosition().x - giver().object().worldPosition().x);
    };
    return std::ranges::none_of(receiverObject().slots(), [&](const SandboxSlot* other) {
        return other->slotTag == receiver().slotTag && !other->isFull() && way(*other) < way(receiver());
    });
}

Vec2 LastingBehaviour::EndAt(Vec2 aside) const {
    return receiver().ClosestWorldPoint(giver(), false, false, aside);
}

float LastingBehaviour::RankAt(Vec2) const {
    const bool isThere = giver().belongSlot == &receiver();
    return static_cast<float>(isThere ? giver().order() : receiver().objectCount() + 1);
}

Vec2 LastingBehaviour::FindEnd(Vec2 aside) const {
    return InFullSteps(giver().InverseTransformPoint(Landing::FindPlace(*this, aside)));
}

Tween LastingBehaviour::Straight(Vec2 end, float minDuration) const {
    constexpr float velocity = 15;
    return SandboxObjectTween::DoLoccalConstantMove(giver(), end, minDuration, velocity).Ease(Ease::InSine);
}

void LastingBehaviour::Travel(Vec2 end, Tween way) {
    way_ = glm::distance(end, giver().localPosition());
    giver().destination = end;
    tween = way.Owner(*this).OnComplete([this] {
        giver().destination.reset();
        OnArrive();
        // Nobody makes room for those who only do so themselves. Who holds or wears it has widened.
        SandboxWorld* world = SandboxWorld::instance();
        if (!world || !complete() || giver().hasSteppedAside()) return;
        const SandboxSlot::SlotTag tag = receiver().slotTag;
        const bool isHeld = tag == SandboxSlot::SlotTag::Hand || tag == SandboxSlot::SlotTag::Wearable;
        world->Start(Landing::MakeRoom(isHeld ? receiverObject() : giver()));
    });
}

void LastingBehaviour::Land() {
    const IPet* pet = giver().object().Get<IPet>();
    std::string sound = pet ? pet->fallSound() : "";
    if (sound.empty()) sound = giver().configs.sound.nameOfFallSound();
    SoundManager::PlaySound(sound, &giver().soundTransform());
    if (IPerson* person = giver().person()) person->Landed();
}

void LastingBehaviour::Hop() {
    // Who flies is on the way up already.
    if (giver().object().Get<IFlies>()) return;
    constexpr float longWay = 2;
    const Vec2 up{0, way_ > longWay ? 0.3f : 0.2f};
    tween = SandboxObjectTween::DoLocalPunch(giver(), up, 0.25f, 5, 1).Owner(*this);
}

void LastingBehaviour::Restore(bool asChild) {
    receiver().AddObject(giver(), asChild);
    // Its owner knows in which order they lie there.
    const std::vector<std::string>& ids = receiverObject().objectSerializeInfo().SlotObjects;
    const auto rank = [&](const SandboxObject& each) {
        return std::ranges::find(ids, each.objectSerializeInfo().ObjectId);
    };
    for (const SandboxObject* other : receiver().objects())
        if (rank(giver()) < rank(*other)) {
            receiver().PutBehind(giver(), *other);
            break;
        }
    if (const auto& place = giver().objectSerializeInfo().LocalPosition) giver().localPosition(*place);
}

int LastingBehaviour::DepthAt(float worldY) const {
    const float ratio = receiver().GetPlaceYRatio(worldY);
    return CutDecimal(1 - std::clamp(ratio, 0.f, 1.f), 2);
}

void LastingBehaviour::CheckBehaviourWhenReplace(SandboxObject& oldGiver, Vec2 scale, Vec2 offset) {
    Landing::TakeOff(oldGiver, scale, std::abs(offset.x));
}

float LastingBehaviour::OrderInWorld(Vec2 place) {
    const SandboxWorld* world = SandboxWorld::instance();
    return static_cast<float>(OrderAtHeight(InFullSteps(world ? world->object().ToLocal(place) : place).y));
}

}  // namespace game::Sandbox
