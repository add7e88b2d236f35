#include "game/sandbox/behaviours/landing.h"

#include <algorithm>
#include <functional>

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/base/log.h"
#include "engine/geometry/colliders.h"
#include "game/sandbox/behaviours/sandbox_behaviour_contact.h"
#include "game/sandbox/behaviours/sandbox_behaviour_hold.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/behaviours/sandbox_behaviour_pack.h"
#include "game/sandbox/behaviours/sight.h"
#include "game/sandbox/behaviours/spot.h"
#include "game/sandbox/objects/rough_sort.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"

namespace game::Sandbox {

namespace {

using SlotTag = SandboxSlot::SlotTag;

void PassOver(const SandboxBehaviour& end, const std::string& why) {
    Log("{} doesn't go to {}/{}: {}", end.giver().object().name(), end.receiverObject().object().name(),
        end.receiver().object().name(), why);
}

// On a board behind somebody, there may be no place where it is seen. What goes into a letter box has to
// vanish there.
bool IsLostIn(const SandboxBehaviour& candidate) {
    constexpr float much = 0.4f;
    const auto* end = dynamic_cast<const LastingBehaviour*>(&candidate);
    const SandboxSlot& slot = candidate.receiver();
    if (!end || slot.slotTag == SlotTag::Ground || slot.slotType == SandboxSlot::SlotType::Point)
        return false;
    const auto isLost = [](const Sight::Loss& loss) { return loss.inTheEnd > much && !loss.isBehindWall; };
    const Vec2 place = end->EndAt({0, 0});
    return isLost(Sight(end->giver(), slot).At(place, end->RankAt(place))) && isLost(Spot::Find(*end).loss);
}

// --- Who is meant, when several would take it
//
// In this order:
//
//   1. Whoever is behind somebody, or only touched by the thing's end, doesn't get it.
//   2. `preferences` tells who is plainly meant, and whom that rules out. Those have no say in its later
//      lines, so that their order matters.
//   3. Of those who are left, the nearest to the child gets it; of two as near, the one to whom it is held.
//
// Each rule was once missed in play, and most stand against another one somewhere. Whoever changes one
// compares what `drops` and `drops --aims 2` tell before and after.

bool IsHeldToBody(const SandboxBehaviour& candidate) {
    const SlotTag tag = candidate.receiver().slotTag;
    return tag == SlotTag::Hand || tag == SlotTag::Wearable;
}
bool IsBoard(const SandboxBehaviour& candidate) { return candidate.receiver().slotTag == SlotTag::Platform; }
bool IsUnderFinger(const SandboxBehaviour& candidate) {
    const SandboxSlot* body = candidate.receiver().main();
    return body && body->Covers(candidate.giver().mainSlot()->middle());
}
// A hat stands on the hair, before the face of whoever is behind.
bool IsHeldOverBody(const SandboxBehaviour& candidate) {
    return IsHeldToBody(candidate) && (candidate.receiver().IsUnder(candidate.giver()) ||
                                       candidate.receiver().main()->IsUnder(candidate.giver()));
}
bool IsJustBeside(const SandboxBehaviour& candidate) {
    return IsHeldToBody(candidate) && !IsHeldOverBody(candidate);
}
float HeightOver(const SandboxBehaviour& board) {
    const SandboxObject& thing = board.giver();
    return thing.lyingFoot().y - board.receiver().ClosestWorldPoint(thing, false, false).y;
}
// How far the thing is from where it would go: its middle from a hand, its foot from a board, unless a finger
// has it right before that. Who only touches somebody with it comes last.
float WayTo(const SandboxBehaviour& candidate) {
    if (dynamic_cast<const SandBoxBehaviorContact*>(&candidate)) return 100;
    const SandboxObject& thing = candidate.giver();
    const SandboxSlot& slot = candidate.receiver();
    const Vec2 foot = thing.lyingFoot(), middle = thing.mainSlot()->middle();
    if (!IsBoard(candidate)) return glm::distance(middle, Vec2(slot.object().worldPosition()));
    constexpr float lessLikely = 0.3f;
    const Vec2 place = slot.ClosestWorldPoint(thing, false, false);
    return std::min(glm::distance(foot, place), glm::distance(middle, place) + lessLikely);
}
// What stands or lies on something is before that.
int HeightInPile(const SandboxSlot& slot) {
    const SandboxObject *at = slot.sandboxObject(), *foot = &Sight::StandsWith(*at);
    int height = 0;
    for (; at != foot; at = at->belongSlot->sandboxObject()) height++;
    return height;
}
bool AreApart(const SandboxObject& a, const SandboxObject& b) {
    const auto body = [](const SandboxObject& each) {
        return each.mainSlot() ? each.mainSlot()->eventCollider() : nullptr;
    };
    return body(a) && body(b) && !body(a)->bounds().Overlaps(body(b)->bounds());
}
// Less is nearer to the child. What somebody wears or holds doesn't count, and of two shelves on a wall, none
// is before the other.
int CompareDepth(const SandboxBehaviour& a, const SandboxBehaviour& b) {
    const SandboxObject &first = Sight::StandsWith(a.receiverObject()),
                        &second = Sight::StandsWith(b.receiverObject());
    if (AreApart(first, second)) return 0;
    const int further = RoughDifference(first.object().worldPosition().z, second.object().worldPosition().z);
    return further != 0 ? further : HeightInPile(b.receiver()) - HeightInPile(a.receiver());
}
constexpr float close = 0.6f;
// Does the finger hold it to the face, rather than just somewhere over the body, or to a table before it?
bool IsHeldToMouth(const SandboxBehaviour& candidate) {
    return candidate.receiver().slotTag == SlotTag::Mouth && WayTo(candidate) < close;
}
template <SlotTag... tags>
bool IsHeldOver(const SandboxBehaviour& candidate) {
    const SandboxSlot& place = candidate.receiver();
    return ((place.slotTag == tags) || ...) && place.Covers(candidate.giver().mainSlot()->middle());
}
// Not a basket in somebody's arms that is under the finger itself.
bool IsOtherBoard(const SandboxBehaviour& candidate) {
    return IsBoard(candidate) && !(candidate.receiverObject().belongSlot && IsUnderFinger(candidate));
}
bool IsFarAboveBoard(const SandboxBehaviour& candidate) {
    return IsOtherBoard(candidate) && HeightOver(candidate) > close;
}
// Somebody's shoes, or the foot of a toy, show where it is to stand or sit.
bool StandsRightOn(const SandboxBehaviour& candidate) {
    const bool isBelow = IsBoard(candidate) || candidate.receiver().slotTag == SlotTag::Seat;
    return isBelow && std::abs(HeightOver(candidate)) < close;
}

bool IsHeldToHand(const SandboxBehaviour& candidate) {
    const auto* hand = dynamic_cast<const SandboxBehaviourHold*>(&candidate);
    return hand && hand->WayToHand() < close;
}

// A long broom or a wide brim also touches who stands far beside. Above somebody, a hat may be high.
bool IsOnlyTouched(const SandboxBehaviour& candidate) {
    const SandboxSlot* body = candidate.receiver().main();
    if (!IsHeldToBody(candidate) || !body || !body->eventCollider()) return false;
    constexpr float far = 0.8f;
    const Rect around = body->eventCollider()->bounds();
    const float middle = candidate.giver().mainSlot()->middle().x;
    const auto* hand = dynamic_cast<const SandboxBehaviourHold*>(&candidate);
    return std::abs(middle - std::clamp(middle, around.min.x, around.max.x)) > far &&
           !(hand && hand->WayToHand() < far);
}

// Where there is one of the first kind, those of the second don't count.
constexpr struct {
    bool (*meant)(const SandboxBehaviour&);
    bool (*touched)(const SandboxBehaviour&);
    const char* why;
} preferences[] = {
    // Whoever is held with the feet on a stage means that, though a table before it is nearer to the child.
    // So does a toy on a chair, before which somebody small may stand.
    {StandsRightOn,
     [](const auto& each) {
         const bool isHand = each.receiver().slotTag == SlotTag::Hand;
         return IsFarAboveBoard(each) || (isHand && !IsHeldToHand(each) && !IsUnderFinger(each));
     },
     "another place is right at its foot"},
    // Whom it is held to gets it, rather than a basket or a table before them. Boards feel what is above
    // them, so that it need not be put down exactly.
    {IsHeldToBody, IsFarAboveBoard, "it is held to somebody"},
    // Hands hang low, before a table or over the board on which somebody stands.
    {IsHeldToHand, IsOtherBoard, "it is held to a hand"},
    // Somebody behind a table can be dressed.
    {[](const auto& each) { return each.receiver().slotTag == SlotTag::Wearable && IsUnderFinger(each); },
     IsBoard, "it is held to somebody who wears it"},
    // A bowl may stand right below a small mouth.
    {IsHeldToMouth, [](const auto& each) { return IsBoard(each) && !IsUnderFinger(each); },
     "it is held to a mouth"},
    // Bodies reach far below the water. Beside a face, things swim.
    {IsHeldOver<SlotTag::Pool>,
     [](const auto& each) { return each.receiver().slotTag == SlotTag::Mouth && !IsHeldToMouth(each); },
     "it is held to the water"},
    // Whoever is held over a chair sits down, though somebody beside it would give them a hand, or eat them.
    {IsHeldOver<SlotTag::Seat, SlotTag::Bed>,
     [](const auto& each) {
         const bool isContact = dynamic_cast<const SandBoxBehaviorContact*>(&each);
         return (isContact || IsHeldToBody(each)) && !IsUnderFinger(each);
     },
     "it is held to a seat"},
    // Large things, like wings, also touch who stands beside.
    {IsHeldOverBody, IsJustBeside, "another one is under the finger"},
};

// Does somebody sit before a place of the same furniture? Pillows lie behind the sleepers, but the quilt is
// before them.
bool SitsBefore(const SandboxObject& who, const SandboxSlot& place) {
    const SandboxSlot* seat = who.belongSlot.get();
    if (!seat || seat->sandboxObject() != place.sandboxObject()) return false;
    return seat->slotTag == SlotTag::Seat ||
           (seat->slotTag == SlotTag::Bed &&
            place.object().worldPosition().z > seat->object().worldPosition().z);
}

// Does somebody sit at the place right below the thing, or is that held before somebody who stands there?
// Then it stays before them. Over their heads, those who are larger than things can still be seen.
bool IsBehindSomebody(const SandboxSlot& place, const SandboxObject& thing) {
    if (place.slotTag == SlotTag::Ground || place.slotTag == SlotTag::Bed) return false;
    const float face = Sight::IsSomebody(thing) ? 0.7f : 0;
    const Vec2 point =
        place.ClosestWorldPoint(thing, false, false) + Vec2(0, face * thing.initialMainSlotRect().y);
    const SandboxObject& owner = *place.sandboxObject();
    return std::ranges::any_of(SandboxObjectManager::objects(), [&](const SandboxObject* who) {
        if (who == &thing || who == &owner || !Sight::IsSomebody(*who) || owner.LiesIn(*who) ||
            who->LiesIn(thing) || Sight::IsAway(*who) || !who->mainSlot()->Covers(point))
            return false;
        // What is beside their hat may well be for the bed behind them.
        const bool isHeldBefore =
            Sight::StandsBefore(*who, owner) && who->mainSlot()->IsUnder(thing) &&
            (Sight::IsDrawnAt(*who, thing.lyingFoot()) || Sight::IsDrawnAt(*who, thing.mainSlot()->middle()));
        return (SitsBefore(*who, place) || isHeldBefore) && Sight::IsDrawnAt(*who, point);
    });
}

// Hands, chairs and beds have one place for each, and what lies there may be hidden, or hide a face, or hang
// where no floor is.
enum class Fit { Free, HidesFace, Lost };

Fit FitAt(const LastingBehaviour& end, Vec2 place) {
    constexpr float much = 0.4f;
    SandboxObject& thing = end.giver();
    const bool isSomebody = Sight::IsSomebody(thing), isHand = end.receiver().slotTag == SlotTag::Hand;
    if (isSomebody && isHand) {
        // Beside a tower or a table there is only air.
        const SandboxSlot* board = end.receiverObject().belongSlot.get();
        const Rect floor = board && board->slotTag == SlotTag::Platform && board->placeCollider
                               ? board->placeCollider->bounds()
                               : BoundsOf(SandboxWorld::instance()->worldCorners());
        if (place.x < floor.min.x || place.x > floor.max.x) return Fit::Lost;
    }
    const Sight::Loss loss = Sight(thing, end.receiver()).At(place, end.RankAt(place));
    if (loss.ofThing > much) return Fit::Lost;
    if (!isHand || loss.ofWho < much || !Sight::IsSomebody(*loss.who)) return Fit::Free;
    return thing.person() ? Fit::Lost : Fit::HidesFace;
}

// The other hand or another pillow may be better than the nearest one. A toy or a pet rather hides a face
// than falls, but whoever finds no place in a hand or on a chair stands on the floor: null.
SandboxBehaviour* BestOfItsKind(SandboxBehaviour& chosen) {
    const SandboxSlot& nearest = chosen.receiver();
    const SlotTag tag = nearest.slotTag;
    const auto* end = dynamic_cast<const LastingBehaviour*>(&chosen);
    if (!end || (tag != SlotTag::Hand && tag != SlotTag::Seat && tag != SlotTag::Bed)) return &chosen;
    const SandboxObject &holder = chosen.receiverObject(), &thing = chosen.giver();
    const Vec2 place = end->EndAt({0, 0});
    Fit best = FitAt(*end, place);
    SandboxBehaviour* winner = best == Fit::Lost && tag != SlotTag::Bed ? nullptr : &chosen;
    for (SandboxSlot* slot : holder.slots()) {
        if (best == Fit::Free) break;
        if (slot == &nearest || slot->slotTag != tag || slot->isFull()) continue;
        auto* other = dynamic_cast<LastingBehaviour*>(
            SandboxBehaviourManager::GetBehaviour(chosen.type(), *slot, chosen.giver()));
        if (!other) continue;
        // The other arm hasn't risen yet, but will reach as far. Nobody jumps so far across somebody.
        constexpr float far = 1.5f;
        const Vec2 there = tag == SlotTag::Hand
                               ? Vec2(holder.object().worldPosition().x * 2 - place.x, place.y)
                               : other->EndAt({0, 0});
        const float way = std::abs(there.x - thing.object().worldPosition().x);
        if (tag != SlotTag::Bed && Sight::IsSomebody(thing) && way > far) continue;
        if (const Fit fit = FitAt(*other, there); fit < best) {
            best = fit;
            winner = other;
        }
    }
    if (winner == &chosen) return winner;
    PassOver(chosen, "something would be hidden there, or no floor is");
    chosen.End();
    if (winner) winner->Enter();
    return winner;
}

}  // namespace

SandboxBehaviour* Landing::Choose(std::vector<Ref<SandboxBehaviour>> candidates) {
    const auto isOpen = [](const Ref<SandboxBehaviour>& each) {
        return each && each->complete() && each->status() == BehaviourStatus::Entered;
    };
    for (const Ref<SandboxBehaviour>& each : candidates)
        if (each && !each->complete()) LogWarning("物品为null：{}", each->Describe());
    std::erase_if(candidates, std::not_fn(isOpen));
    // The nearest to the child. Of two as near, like a hand and the mouth to which it rises, or two pets in
    // one bed, the one that it is held to, whatever way it came.
    RoughSort(candidates, [](const auto& a, const auto& b) {
        const int depth = CompareDepth(*a, *b);
        return (depth != 0 ? depth : RoughDifference(WayTo(*a), WayTo(*b))) < 0;
    });
    const auto passOver = [&](const char* why, const auto& isMeant) {
        for (const Ref<SandboxBehaviour>& each : candidates)
            if (isOpen(each) && isMeant(*each)) {
                PassOver(*each, why);
                each->End();
            }
    };
    passOver("somebody is before it", [](const SandboxBehaviour& each) {
        const bool isLaidThere =
            dynamic_cast<const LastingBehaviour*>(&each) && each.receiver().slotTag != SlotTag::Wearable;
        return isLaidThere && IsBehindSomebody(each.receiver(), each.giver());
    });
    passOver("it only touches them", IsOnlyTouched);
    for (const auto& [meant, touched, why] : preferences)
        if (std::ranges::any_of(candidates, [&](const auto& each) { return isOpen(each) && meant(*each); }))
            passOver(why, touched);
    const auto first = std::ranges::find_if(candidates, isOpen);
    if (first == candidates.end()) return nullptr;
    const Ref<SandboxBehaviour> nearest = *first;
    passOver("another one is nearer", [&](const SandboxBehaviour& each) { return &each != nearest.get(); });
    if (!isOpen(nearest)) return nullptr;
    if (!IsLostIn(*nearest)) return BestOfItsKind(*nearest);
    PassOver(*nearest, "it couldn't be seen there");
    nearest->End();
    return nullptr;
}

std::optional<BehaviourArgs> Landing::Below(SandboxObject& thing, Vec2 from) {
    if (!thing.Interactive()) return {};
    // What is let go over the room's edge comes down within it.
    if (const SandboxWorld* world = SandboxWorld::instance()) {
        constexpr float within = 0.1f;
        const Rect room = BoundsOf(world->worldCorners());
        from.x = std::min(std::max(from.x, room.min.x + within), room.max.x - within);
    }
    std::vector<Colliders::Hit> hits = Colliders::Below(from);
    RoughSort(hits, [](const Colliders::Hit& a, const Colliders::Hit& b) {
        const int lower = RoughDifference(a.distance, b.distance);
        return lower != 0 ? lower < 0
                          : RoughDifference(a.collider->object().worldPosition().z,
                                            b.collider->object().worldPosition().z) < 0;
    });
    for (const Colliders::Hit& hit : hits) {
        auto* slot = hit.collider->object().Get<SandboxSlot>();
        const SandboxObject* owner = slot ? slot->sandboxObject() : nullptr;
        if (!owner || owner == &thing || owner->LiesIn(thing) || !slot->Interactive() ||
            IsBehindSomebody(*slot, thing))
            continue;
        for (BehaviourType* type : SandboxBehaviourTypes::Cast()) {
            // A floor line only takes what is let go right over it.
            const bool isFloorLine =
                slot->slotTag == SlotTag::Floor && type->name == "Sandbox.SandboxBehaviourPlace";
            SandboxBehaviour* end =
                isFloorLine ? nullptr : SandboxBehaviourManager::GetBehaviour(*type, *slot, thing);
            if (!end) continue;
            if (!end->IsEnabled()) {
                PassOver(*end, "it is full, or too small");
            } else if (IsLostIn(*end)) {
                PassOver(*end, "it couldn't be seen there");
            } else {
                return BehaviourArgs{.targetWorldPosition = hit.point, .targetBehaviour = end};
            }
        }
    }
    return {};
}

// --- Where it lies

Vec2 Landing::FindPlace(const LastingBehaviour& end, Vec2 aside) {
    const Spot found = Spot::Find(end, aside);
    if (found.behind) end.receiver().PutBehind(end.giver(), *found.behind);
    return found.place;
}

// --- Out of where it was

void Landing::TakeOut(SandboxObject& thing) {
    if (SandboxSlot* slot = thing.belongSlot.get())
        slot->RemoveObject(thing, &SandboxWorld::instance()->object());
    const Ref<SandboxBehaviour> way = thing.currentBehaviour;
    if (way && way->complete() && way->status() != BehaviourStatus::Ended) way->End();
    thing.fall.Kill();
    thing.destination.reset();
}

void Landing::PutBeside(SandboxBehaviour& way, const SandboxObject& who, float away) {
    SandboxObject& thing = way.giver();
    // Who sits, sleeps or stands on something would have it in the lap or before the face: it lands beside
    // both.
    const SandboxObject& holder = Sight::StandsWith(who);
    // The cart has no body.
    const SandboxObject& bearer = holder.mainSlot() && holder.mainSlot()->eventCollider() ? holder : who;
    const Rect body = bearer.mainSlot()->eventCollider()->bounds(),
               room = BoundsOf(SandboxWorld::instance()->worldCorners());
    const float here = who.object().worldPosition().x, half = thing.initialMainSlotRect().x * 0.5f;
    const bool stands = &bearer == &who && away > 0;
    const float left = stands ? here - away : body.min.x - half,
                right = stands ? here + away : body.max.x + half;
    // Of a bed, the left side is free.
    const bool goesLeft = right > room.max.x || (!stands && left > room.min.x);
    const Vec2 place{goesLeft ? left : right, bearer.object().worldPosition().y};
    thing.object().worldPosition(Vec2(place.x, thing.object().worldPosition().y));
    way.GiverCastBehaviourOrFall(place);
}

void Landing::TakeOff(SandboxObject& worn, Vec2 scale, float away) {
    const SandboxObject& wearer = *worn.belongSlot->sandboxObject();
    const Ref<SandboxBehaviour> way = worn.currentBehaviour;
    TakeOut(worn);
    worn.localScale(scale);
    worn.localEulerAngles(0);
    if (way) PutBeside(*way, wearer, away);
}

void Landing::TakeAllOut(const SandboxObject& holder) {
    const Vec2 from = holder.object().worldPosition();
    for (const SandboxSlot* slot : holder.slots())
        for (SandboxObject* held : slot->objects()) {
            const Ref<SandboxBehaviour> way = held->currentBehaviour;
            if (!way || dynamic_cast<SandboxBehaviourPack*>(way.get())) continue;
            TakeOut(*held);
            held->localEulerAngles(held->initialLocalEulerAngles());
            held->localScale(held->initialLocalScale());
            way->GiverCastBehaviourOrFall(from);
        }
}

void Landing::LetGoOf(const SandboxObject& holder, const std::function<bool(const SandboxObject&)>& isLost) {
    for (const SandboxSlot* hand : holder.slots()) {
        if (hand->slotTag != SlotTag::Hand) continue;
        for (SandboxObject* held : hand->objects()) {
            const Ref<SandboxBehaviour> way = held->currentBehaviour;
            if (!way || !isLost(*held)) continue;
            TakeOut(*held);
            held->growth({1, 1});
            way->GiverCastBehaviourOrFall(held->object().worldPosition());
        }
    }
}

void Landing::MakeWay(const SandboxObject& who) {
    for (const SandboxSlot* place : who.belongSlot->sandboxObject()->slots()) {
        if (place->slotTag != SlotTag::Platform || !SitsBefore(who, *place)) continue;
        for (SandboxObject* toy : place->objects()) {
            const Ref<SandboxBehaviour> way = toy->currentBehaviour;
            if (!way || !who.mainSlot()->Covers(place->ClosestWorldPoint(*toy, false, false))) continue;
            TakeOut(*toy);
            way->GiverCastBehaviourOrFall(toy->object().worldPosition());
        }
    }
}

namespace {

// Whoever is hidden, or hides others, goes to where that is plainly better, if there is such a place near by.
// The newcomer stays whole.
void StepAside(SandboxObject& thing, const SandboxObject& newcomer) {
    // Who jumps or is on the way shows up again.
    constexpr float still = 0.3f;
    const Vec2 here = thing.localPosition(), rest = thing.objectSerializeInfo().LocalPosition.value_or(here);
    if (thing.destination || glm::distance(here, rest) > still) return;
    const Vec2 from = thing.TransformPoint(rest);
    BehaviourArgs args{.targetWorldPosition = from, .targetBehaviour = thing.currentBehaviour};
    // On the first day, people stand free in the world.
    if (!thing.belongSlot) args = Landing::Below(thing, from).value_or(args);
    const Ref<LastingBehaviour> way(dynamic_cast<LastingBehaviour*>(args.targetBehaviour.get()));
    if (!way || way->receiver().slotType == SandboxSlot::SlotType::Point) return;

    // A duck that nobody sees any more is lost, too.
    const bool isToy = !Sight::IsSomebody(thing);
    const auto lost = [&](const Sight::Loss& loss) { return loss.ofFaces + (isToy ? loss.ofThing : 0); };
    // People move for more than a third of a face, toys for any part of it.
    const float much = isToy ? 0.05f : 0.1f, better = isToy ? 0.85f : 0.6f;
    const float now = lost(Sight(thing).Now());
    if (now < much || lost(Spot::Find(*way).loss) > now * better) return;
    // They come to the front, but before the newcomer only if they were there already, or if both bathe: one
    // looks out before the other one's wings.
    SandboxSlot& place = way->receiver();
    const bool bathe = place.slotTag == SlotTag::Pool && !isToy && Sight::IsSomebody(newcomer),
               wasBefore = thing.belongSlot == &place && thing.order() > newcomer.order();
    Landing::TakeOut(thing);
    way->Start(&args);
    if (newcomer.belongSlot == &place && !bathe && !wasBefore) place.PutBehind(thing, newcomer);
}

}  // namespace

Routine Landing::MakeRoom(Ref<SandboxObject> newcomer, float moves) {
    co_await Seconds(moves);
    std::vector<Ref<SandboxObject>> others;
    for (SandboxObject* each : SandboxObjectManager::objects()) {
        // Toys float before faces, but lie behind them anywhere else.
        const bool swims = each->belongSlot && each->belongSlot->slotTag == SlotTag::Pool;
        if (swims || Sight::IsSomebody(*each)) others.emplace_back(each);
    }
    std::ranges::stable_partition(others, [](const auto& each) { return !Sight::IsSomebody(*each); });
    for (const Ref<SandboxObject>& other : others) {
        if (!newcomer || Sight::IsAway(*newcomer)) co_return;
        if (!other || other == newcomer || Sight::IsAway(*other)) continue;
        constexpr float near = 3;
        const float way = other->object().worldPosition().x - newcomer->object().worldPosition().x;
        if (std::abs(way) > near) continue;
        if (!Sight::IsSomebody(*other) || Sight(*newcomer).Now().hidesFaces()) StepAside(*other, *newcomer);
        // To look around takes a while, and there may be ten of them.
        co_await NextFrame();
    }
}

}  // namespace game::Sandbox
