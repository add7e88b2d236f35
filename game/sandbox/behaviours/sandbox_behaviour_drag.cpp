#include "game/sandbox/behaviours/sandbox_behaviour_drag.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/drawing/camera.h"
#include "engine/geometry/colliders.h"
#include "engine/motion/sequence.h"
#include "game/frame/pages/function.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/people_limit.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_camera.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/touch/sandbox_camera_controller.h"
#include "game/sound/sound_manager.h"

namespace game::Sandbox {

BEHAVIOUR(SandboxBehaviourDrag);

namespace {

// Above all else in the world.
constexpr int orderInHand = 9000;

void PlayDragSound(const SandboxObject& thing) {
    const auto* pet = thing.object().Get<IPet>();
    const std::string own = pet ? pet->dragSound() : "";
    SoundManager::PlaySound(own.empty() ? thing.configs.sound.nameOfDragSound() : own,
                            &thing.soundTransform());
}

bool LiesDirectlyIn(const SandboxObject& thing, const SandboxObject& other) {
    return thing.belongSlot && thing.belongSlot->sandboxObject() == &other;
}

}  // namespace

SandboxBehaviourDrag* SandboxBehaviourDrag::Of(const SandboxObject& thing) {
    auto* carrying = dynamic_cast<SandboxBehaviourDrag*>(thing.currentBehaviour.get());
    return carrying && carrying->status() == BehaviourStatus::Started ? carrying : nullptr;
}

// --- Under the finger

void SandboxBehaviourDrag::OnStart(const BehaviourArgs* args) {
    SandboxObject& thing = giver();
    isHeld_ = true;
    thing.dragIndex++;
    finger_ = args ? args->pointerEventData : nullptr;

    SceneObject& world = SandboxWorld::instance()->object();
    if (SandboxSlot* slot = thing.belongSlot.get()) slot->RemoveObject(thing, &world);
    if (thing.object().parent() != &world) thing.object().parent(&world);
    SandboxBehaviour* before = thing.lastBehaviour.get();
    if (before && before != this && before->complete() && before->status() != BehaviourStatus::Ended)
        before->End();

    Function::StopQAction(thing.object());
    const auto& look = thing.configs.drag;
    const Vec2 way = GetDragPosition() - Vec2(thing.object().localPosition()) + look.dragOffset;
    tween = Sequence()
                .Join(SandboxObjectTween::DoBlendableLocalMove(thing, way, 0.2f))
                .Join(SandboxObjectTween::DoLocalRotate(thing, look.dragAngle, 0.2f))
                .Join(SandboxObjectTween::DoLocalScale(thing, look.dragScale, 0.2f))
                .Owner(*this);
    thing.order(orderInHand);
    following_.Stop();
    following_ = thing.Start(Follow());

    Tell(thing, &ICustomActionDrag::StartCustomActionDrag);
    for (SandboxBehaviour* each :
         SandboxBehaviourManager::GetBehaviours(BehaviourType::Of<SandboxBehaviourDrag>()))
        static_cast<SandboxBehaviourDrag*>(each)->Leave(thing);
    CheckBehavioursOnDrag();
    if (complete()) PlayDragSound(thing);
}

void SandboxBehaviourDrag::Drag(PointerEvent& data) {
    finger_ = data;
    hasMoved_ = true;
    SandboxCamera* camera = SandboxCamera::instance();
    if (complete() && camera && (!camera->focusedObject() || camera->focusedObject() == &giver()))
        camera->Focus(giver());
}

Vec2 SandboxBehaviourDrag::GetDragPosition() const {
    const Camera* camera = Camera::Main();
    if (!finger_ || !camera) return giver().object().localPosition();
    Vec2 place = camera->ToWorld(finger_->position);
    if (const auto* controller = SandboxCameraController::instance()) {
        const Rect world = controller->world();
        place = glm::clamp(place, world.min, world.max);
    }
    return giver().InverseTransformPoint(place);
}

// Keeps the thing under the finger, also while that rests and the view moves on.
Routine SandboxBehaviourDrag::Follow() {
    for (Vec2 last = GetDragPosition();;) {
        co_await NextFrame();
        SandboxObject& thing = giver();
        const Vec2 now = GetDragPosition(), step = now - std::exchange(last, now);
        thing.localPosition(Vec2(thing.object().localPosition()) + step);
        // Also where the finger has come to rest.
        if (hasMoved_ && Clock::Frame() % 4 == 0) CheckBehavioursOnDrag();
        if (!complete()) co_return;
        constexpr float swift = 0.5f;
        const auto& look = thing.configs.drag;
        if (look.isDragWithFlip && std::abs(step.x) > swift)
            thing.isFlipMainSlot((step.x >= 0) != look.isFaceRight);
    }
}

// --- What it passes

std::vector<SandboxSlot*> SandboxBehaviourDrag::SlotsBelow() const {
    std::vector<SandboxSlot*> slots;
    for (const Ref<SandboxObject>& thing : below_)
        if (thing)
            for (SandboxSlot* slot : thing->slots()) slots.push_back(slot);
    return slots;
}

bool SandboxBehaviourDrag::Fits(const SandboxBehaviour& candidate) const {
    const SandboxObject& owner = candidate.receiverObject();
    return &owner != &giver() && !LiesDirectlyIn(owner, giver()) && candidate.receiver().Interactive() &&
           giver().Interactive() && candidate.Overlap() && candidate.IsEnabled();
}

void SandboxBehaviourDrag::CheckBehavioursOnDrag() {
    if (!complete()) return;
    hasMoved_ = false;
    below_.clear();
    for (const Collider* collider : Colliders::Overlapping(giver().GetSlotCollidersBounds())) {
        const auto* slot = collider->object().Get<SandboxSlot>();
        SandboxObject* owner = slot ? slot->sandboxObject() : nullptr;
        if (owner && std::ranges::find(below_, owner) == below_.end()) below_.emplace_back(owner);
    }

    // What is told to a candidate may end or destroy others.
    for (const Ref<SandboxBehaviour>& each : std::vector(candidates_))
        if (each && each->complete() && each->status() == BehaviourStatus::Entered && !Fits(*each))
            each->End();

    for (const Ref<SandboxSlot> slot : SlotsBelow()) {
        if (!slot || slot->slotTag == SandboxSlot::SlotTag::None) continue;
        for (BehaviourType* type : SandboxBehaviourTypes::Drag()) {
            if (!slot || !complete()) break;
            SandboxBehaviour* behaviour = SandboxBehaviourManager::GetBehaviour(*type, *slot, giver());
            if (!behaviour || behaviour->status() != BehaviourStatus::Ended || !Fits(*behaviour)) continue;
            if (std::ranges::find(candidates_, behaviour) == candidates_.end())
                candidates_.emplace_back(behaviour);
            behaviour->Enter();
        }
    }
}

void SandboxBehaviourDrag::Leave(const SandboxObject& who) const {
    for (const Ref<SandboxBehaviour>& each : std::vector(candidates_)) {
        if (!each || !each->complete() || each->status() != BehaviourStatus::Entered) continue;
        const SandboxObject& owner = each->receiverObject();
        if (&owner == &who || owner.LiesIn(who)) each->End();
    }
}

// --- Where it goes

// A bottle that was tilted to pour stands up where it is seen, and not where its foot was.
static void StandUp(SandboxObject& thing) {
    const Collider* body = thing.mainSlot()->eventCollider();
    constexpr float upsideDown = 90;
    if (!body || std::abs(thing.localEulerAngles() - thing.initialLocalEulerAngles()) < upsideDown) return;
    const Vec2 seen = body->bounds().center();
    thing.localEulerAngles(thing.initialLocalEulerAngles());
    thing.object().worldPosition(Vec2(thing.object().worldPosition()) + seen - body->bounds().center());
}

void SandboxBehaviourDrag::OnEnd() {
    // It may also be told to end when it is over.
    if (!std::exchange(isHeld_, false)) return;
    following_.Stop();
    if (!complete()) return;
    SandboxObject& thing = giver();
    SandboxCamera* camera = SandboxCamera::instance();
    if (camera && camera->focusedObject() == &thing) camera->LoseFocus();
    StandUp(thing);
    tween = Sequence()
                .Join(SandboxObjectTween::DoOwnScale(thing, 0.1f))
                .Join(SandboxObjectTween::DoLocalRotate(thing, thing.initialLocalEulerAngles(), 0.2f))
                // Who dresses somebody with it, and knows its size and angle better, kills it by that name.
                .Id(thing.object())
                .Owner(*this);
    Tell(thing, &ICustomActionDrag::EndCustomActionDrag);
    CheckBehavioursOnDrag();
    if (complete()) CheckBehavioursOnEndDrag();
    if (complete()) PeopleLimit::Keep(thing);
}

void SandboxBehaviourDrag::CheckBehavioursOnEndDrag() {
    SandboxObject& thing = giver();
    const Vec2 here = thing.object().worldPosition();
    Ref<SandboxBehaviour> winner = Landing::Choose(std::exchange(candidates_, {}));
    std::optional<BehaviourArgs> found;
    if (!winner && (found = CastBehaviour(thing, here))) winner = found->targetBehaviour;
    if (!winner) return Fall();

    const auto dropFrom = [&](Vec2 place) {
        winner->End();
        if (complete()) GiverCastBehaviourOrFall(place);
    };
    if (SandboxObject& owner = winner->receiverObject(); owner.LiesIn(thing)) {
        LogError("循环引用：{}", owner.Describe());
        return dropFrom(here);
    }
    if (const SandboxSlot* blocker = BlockerBefore(winner->receiver())) {
        const float foot = blocker->sandboxObject()->object().worldPosition().y;
        return dropFrom({here.x, std::min(blocker->object().Need<Collider>().bounds().min.y, foot)});
    }
    const BehaviourArgs args{.targetWorldPosition = found ? found->targetWorldPosition : here};
    winner->Start(found ? &args : nullptr);
}

const SandboxSlot* SandboxBehaviourDrag::BlockerBefore(const SandboxSlot& receiver) const {
    const Vec2 here = giver().object().worldPosition();
    const float depth = receiver.object().worldPosition().z;
    for (const SandboxSlot* slot : SlotsBelow()) {
        if (!slot->isEventBlock || slot->object().worldPosition().z >= depth) continue;
        const SandboxObject* owner = slot->sandboxObject();
        const Collider* board = slot->object().Get<Collider>();
        if (owner != &giver() && !owner->LiesIn(giver()) && board && board->Contains(here)) return slot;
    }
    return nullptr;
}

}  // namespace game::Sandbox
