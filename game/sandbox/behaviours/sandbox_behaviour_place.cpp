#include "game/sandbox/behaviours/sandbox_behaviour_place.h"

#include <algorithm>

#include "engine/motion/sequence.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sight.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/sandbox_object_maskable.h"
#include "game/sandbox/objects/sandbox_world.h"

namespace game::Sandbox {

BEHAVIOUR(SandboxBehaviourPlace);

using SlotTag = SandboxSlot::SlotTag;

bool SandboxBehaviourPlace::Filt() const {
    const bool isPlace = receiver().slotTag == SlotTag::Floor || receiver().slotTag == SlotTag::Platform;
    return isPlace && receiver().configs.list.IsMatched(receiver(), giver());
}

bool SandboxBehaviourPlace::IsEnabled() const {
    const SandboxSlotConfigs& configs = receiver().configs;
    return !receiver().isFull() && (configs.list.IsExtra(receiver(), giver()) ||
                                    (configs.place.IsMatched(receiver(), giver()) && isUnderCeiling()));
}

bool SandboxBehaviourPlace::isUnderCeiling() const {
    const SandboxWorld* world = SandboxWorld::instance();
    // Of people on the wardrobe, one sees the face, if not all of the hair.
    if (!world || !receiver().placeCollider || giver().person()) return true;
    const float above = giver().initialMainSlotExtraRect().y * (1 - giver().initialMainSlotExtraAnchor().y);
    // The neck of a guitar on the wardrobe may be cut off a little.
    constexpr float hidden = 0.5f;
    return receiver().placeCollider->bounds().min.y + above < BoundsOf(world->worldCorners()).max.y + hidden;
}

bool SandboxBehaviourPlace::Overlap() const {
    // People's feet show where they are to stand.
    const bool isFootThere = receiver().Covers(giver().lyingFoot());
    if (isFootThere || giver().person()) return isFootThere;
    // What is held right on a board has its foot lower. Before the legs of a table, it stands on the floor.
    constexpr float thickness = 0.3f;
    const Collider* place = receiver().placeCollider.get();
    return LastingBehaviour::Overlap() &&
           (!place || giver().mainSlot()->middle().y > place->bounds().min.y - thickness);
}

bool SandboxBehaviourPlace::standsUp() const {
    return receiver().configs.place.isStandStickUp && giver().configs.property.isStick;
}

Vec2 SandboxBehaviourPlace::EndAt(Vec2 aside) const {
    Vec2 end = receiver().ClosestWorldPoint(giver(), false, standsUp(), aside);
    if (!receiver().placeCollider) return end;
    end.y += giver().HigherOn(receiver());
    const Rect board = receiver().placeCollider->bounds();
    // Who steps aside for somebody needs no more room than for the feet, and pets have little at either end.
    // Toys make way to the board's front; what hangs, or lies in a basket, doesn't hop there and has none.
    const float foot = giver().person() ? 0.1f : giver().initialMainSlotRect().x * 0.2f;
    constexpr float front = 0.25f;
    if (!Sight::IsSomebody(giver())) {
        if (receiver().configs.place.canQBounce) end.y += std::clamp(aside.y, -front, 0.f);
    } else if (aside.x != 0 && board.size().x > foot * 2) {
        end.x =
            std::clamp(giver().object().worldPosition().x + aside.x, board.min.x + foot, board.max.x - foot);
    }
    return end;
}

float SandboxBehaviourPlace::RankAt(Vec2 end) const {
    if (receiver().configs.place.toWorld) return OrderInWorld(end);
    const bool isPlane = receiver().slotType == SandboxSlot::SlotType::Plane;
    return isPlane ? static_cast<float>(DepthAt(end.y) + 1) : LastingBehaviour::RankAt(end);
}

void SandboxBehaviourPlace::OnStart(const BehaviourArgs*) {
    receiver().AddObject(giver(), !receiver().configs.place.toWorld);
    const Vec2 end = FindEnd();
    if (const Collider* board = receiver().placeCollider.get(); board && !receiver().configs.place.toWorld) {
        // Beside the board, there is only air.
        const float way = giver().TransformPoint(end).x - giver().object().worldPosition().x;
        Landing::LetGoOf(giver(), [&](const SandboxObject& held) {
            const float x = held.object().worldPosition().x + way;
            return held.person() && (x < board->bounds().min.x || x > board->bounds().max.x);
        });
    }
    if (standsUp()) {
        constexpr float seconds = 0.2f;
        Travel(end, Sequence()
                        .Append(JumpTo(giver().object(), end, 1, 1, seconds))
                        .Join(SandboxObjectTween::DoLocalRotate(giver(), uprightAngle(), seconds)));
    } else {
        Travel(end, Straight(end));
    }
    SortAt(end);
}

void SandboxBehaviourPlace::OnArrive() {
    TakeMask();
    Serialize();
    TellReceiver(&ICustomActionAfterPlace::StartCustomActionAfterPlace);
    Land();
    IFlies* elf = giver().object().Get<IFlies>();
    if (elf && receiver().slotTag != SlotTag::Floor) elf->Fly(giver().object().worldPosition().y);
    if (receiver().configs.place.canQBounce) Hop();
}

void SandboxBehaviourPlace::TakeMask() {
    const MaskMode mask = receiver().configs.place.maskInteraction;
    if (mask != MaskMode::None) SandboxObjectMaskable::GetMaskable(giver()).SetMask(mask, false, true);
}

void SandboxBehaviourPlace::OnEnd() { TellReceiver(&ICustomActionAfterPlace::EndCustomActionAfterPlace); }

void SandboxBehaviourPlace::Deserialize() {
    Restore(!receiver().configs.place.toWorld);
    giver().localEulerAngles(standsUp() ? uprightAngle() : giver().initialLocalEulerAngles());
    SortAt(giver().localPosition());
    TakeMask();
    TellReceiver(&ICustomActionAfterPlace::StartCustomActionAfterPlace);
}

}  // namespace game::Sandbox
