#include "game/sandbox/behaviours/lasting_behaviour.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>

#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

void LastingBehaviour::Serialize() {
    SandboxObjectManager::SerializeObjectAndBehaviour(giver(), true, false);
}

bool LastingBehaviour::IsNearestFree() const {
    const auto way = [this](const SandboxSlot& place) {
        return std::abs(place.object().worldPosition().x - giver().object().worldPosition().x);
    };
    return std::ranges::none_of(receiverObject().slots(), [&](const SandboxSlot* other) {
        return other->slotTag == receiver().slotTag && !other->isFull() && way(*other) < way(receiver());
    });
}

Vec2 LastingBehaviour::Target(bool isCenter, bool isStick, float aside) const {
    return InFullSteps(
        giver().InverseTransformPoint(receiver().ClosestWorldPoint(giver(), isCenter, isStick, aside)));
}

Vec2 LastingBehaviour::Beside(const std::function<Vec2(float aside)>& end) const {
    constexpr float step = 0.4f, near = 0.35f, far = 5;
    const bool isGround = receiver().slotTag == SandboxSlot::SlotTag::Ground;
    std::vector<Vec2> taken;
    for (const SandboxObject* other : SandboxObjectManager::objects()) {
        // What nobody has touched yet lies free, and belongs to no ground.
        const bool isFree = isGround && !other->belongSlot && other->configs.drag.isGiver;
        if (other != &giver() && (isFree || other->belongSlot == &receiver()))
            taken.push_back(other->destination.value_or(other->localPosition()));
    }
    const auto roomAt = [&](Vec2 place) {
        float room = near;
        for (const Vec2 there : taken) room = std::min(room, glm::distance(there, place));
        return room;
    };

    // Where all is full, a little of a gap will do, if it isn't far.
    Vec2 best = end(0);
    float most = 0;
    for (float aside = 0; aside < far; aside += step)
        for (const float side : {1.f, -1.f}) {
            const Vec2 place = end(side * aside);
            if (!IsSeenAt(giver().TransformPoint(place))) continue;
            const float room = roomAt(place);
            if (room == near) return place;
            if (room - aside * 0.1f <= most) continue;
            most = room - aside * 0.1f;
            best = place;
        }
    return best;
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
    if (const auto& place = giver().objectSerializeInfo().LocalPosition) giver().localPosition(*place);
}

int LastingBehaviour::DepthAt(float worldY) const {
    const float ratio = receiver().GetPlaceYRatio(worldY);
    return CutDecimal(1 - std::clamp(ratio, 0.f, 1.f), 2);
}

void LastingBehaviour::CheckBehaviourWhenReplace(SandboxObject& oldGiver, Vec2 scale, Vec2 offset,
                                                 bool isOldGiverBehind) {
    const Ref<SandboxSlot> slot = oldGiver.belongSlot;
    const Ref<SandboxBehaviour> worn = oldGiver.currentBehaviour;
    const SandboxWorld* world = SandboxWorld::instance();
    slot->RemoveObject(oldGiver, world ? &world->object() : nullptr);
    oldGiver.localScale(scale);
    oldGiver.localEulerAngles(0);
    if (!worn) return;
    worn->End();

    const Vec2 wearer = slot->sandboxObject()->object().worldPosition();
    // Who stands at the edge of the world drops it on the other side.
    if (world) {
        const Rect within = BoundsOf(world->worldCorners());
        if (wearer.x + offset.x < within.min.x || wearer.x + offset.x > within.max.x) offset.x *= -1;
    }
    oldGiver.object().worldPosition(Vec2(wearer.x + offset.x, oldGiver.object().worldPosition().y));
    const Vec2 below = isOldGiverBehind ? Vec2(offset.x, 0.01f) : Vec2(0, 0);
    worn->GiverCastBehaviourOrFall(wearer + Vec2(0, offset.y) + below);
}

}  // namespace game::Sandbox
