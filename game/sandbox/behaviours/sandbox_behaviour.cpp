#include "game/sandbox/behaviours/sandbox_behaviour.h"

#include <algorithm>
#include <limits>

#include "engine/base/log.h"
#include "engine/geometry/colliders.h"
#include "game/foundation/data_page.h"
#include "game/sandbox/behaviours/people_limit.h"
#include "game/sandbox/behaviours/sandbox_behaviour_contact.h"
#include "game/sandbox/behaviours/sandbox_behaviour_drag.h"
#include "game/sandbox/behaviours/sandbox_behaviour_empty.h"
#include "game/sandbox/behaviours/sandbox_behaviour_ground.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/objects/interfaces.h"
#include "game/sandbox/objects/rough_sort.h"
#include "game/sandbox/objects/sandbox_object_maskable.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/services/ktasc_helper.h"

namespace game::Sandbox {

void SandboxBehaviour::Enter(const BehaviourArgs* args) {
    tween.Kill();
    if (status_ == BehaviourStatus::Started) End();
    if (status_ != BehaviourStatus::Entered) lastStatus_ = std::exchange(status_, BehaviourStatus::Entered);
    OnEnter(args);
    Log("{}:Enter", type_->name);
}

void SandboxBehaviour::Start(const BehaviourArgs* args, OnEnded onEnd) {
    tween.Kill();
    if (status_ == BehaviourStatus::Started) End();
    // Whoever catches it ends its fall, whatever began that.
    giver().fall.Kill();
    giver().destination.reset();
    TakeMaskOfReceiver();
    BecomeStarted();
    OnStart(args);
    onBehaviourEnded_ = std::move(onEnd);
    Log("{}:Start", type_->name);

    if (!complete() || dynamic_cast<SandBoxBehaviorContact*>(this)) return;
    std::vector<Value> told{NameOf(DataPage::instance().currentPage()), 2, giver().path};
    if (const SandboxObject* owner = receiver().sandboxObject(); owner != &giver())
        told.push_back(owner->path);
    KTASCHelper::Track("interact", told);
}

void SandboxBehaviour::End() {
    tween.Kill();
    if (status_ == BehaviourStatus::Started && giver_) {
        giver().destination.reset();
        auto& maskable = SandboxObjectMaskable::GetMaskable(giver());
        if (maskable.maskInteraction() != MaskMode::None) maskable.SetMask(MaskMode::None, false, true);
    }
    if (status_ != BehaviourStatus::Ended) lastStatus_ = std::exchange(status_, BehaviourStatus::Ended);
    OnEnd();
    if (onBehaviourEnded_) onBehaviourEnded_();
    Log("{}:End", type_->name);
}

void SandboxBehaviour::DeserializeStart() {
    BecomeStarted();
    if (auto* kept = dynamic_cast<IBehaviourSerializable*>(this)) {
        isDeserializing_ = true;
        RunGuarded(giver_.get(), type_->name, [&] { kept->Deserialize(); });
        isDeserializing_ = false;
    } else {
        LogError("IBehaviourSerializable\n{}", type_->name);
    }
    TakeMaskOfReceiver();
}

void SandboxBehaviour::BecomeStarted() {
    lastStatus_ = std::exchange(status_, BehaviourStatus::Started);
    giver().lastBehaviour = std::exchange(giver().currentBehaviour, *this);
}

void SandboxBehaviour::TakeMaskOfReceiver() const {
    const SandboxObject* owner = receiver().sandboxObject();
    const auto* maskable = owner ? owner->object().Get<SandboxObjectMaskable>() : nullptr;
    if (maskable && maskable->maskInteraction() != MaskMode::None)
        SandboxObjectMaskable::GetMaskable(giver()).SetMask(maskable->maskInteraction(), false, true);
}

std::string SandboxBehaviour::Describe() const {
    return type_->name + " of " + (giver_ ? giver_->object().path() : "nothing");
}

// --- Putting things down

std::optional<BehaviourArgs> SandboxBehaviour::CastBehaviour(SandboxObject& obj, Vec2 castWorldPositon) {
    if (!obj.Interactive()) return {};
    std::vector<Colliders::Hit> hits = Colliders::Below(castWorldPositon);
    RoughSort(hits, [](const Colliders::Hit& a, const Colliders::Hit& b) {
        const int lower = RoughDifference(a.distance, b.distance);
        return lower != 0 ? lower < 0
                          : RoughDifference(a.collider->object().worldPosition().z,
                                            b.collider->object().worldPosition().z) < 0;
    });
    for (const Colliders::Hit& hit : hits) {
        auto* slot = hit.collider->object().Get<SandboxSlot>();
        const SandboxObject* owner = slot ? slot->sandboxObject() : nullptr;
        if (!owner || owner == &obj || owner->LiesIn(obj) || !slot->Interactive()) continue;
        for (BehaviourType* type : SandboxBehaviourTypes::Cast()) {
            // A floor line only takes what is let go right over it.
            const bool isFloorLine =
                slot->slotTag == SandboxSlot::SlotTag::Floor && type->name == "Sandbox.SandboxBehaviourPlace";
            SandboxBehaviour* behaviour =
                isFloorLine ? nullptr : SandboxBehaviourManager::GetBehaviour(*type, *slot, obj);
            if (behaviour && behaviour->IsEnabled())
                return BehaviourArgs{.targetWorldPosition = hit.point, .targetBehaviour = behaviour};
        }
    }
    return {};
}

// Could it belong to somebody like that, in a hand, at the mouth or on the head?
static bool GoesWith(SandboxObject& thing, const SandboxObject& who) {
    for (SandboxSlot* slot : who.slots())
        for (BehaviourType* type : SandboxBehaviourTypes::BringToFront())
            if (SandboxBehaviourManager::GetBehaviour(*type, *slot, thing)) return true;
    return false;
}

// What holds all that holds it and can be carried, like the vase of a flower, or who wears a hat.
static SandboxObject& BearerOf(SandboxObject& thing) {
    SandboxObject* at = &thing;
    while (at->belongSlot && at->belongSlot->sandboxObject()->configs.drag.isGiver)
        at = at->belongSlot->sandboxObject();
    return *at;
}

// Is more than half of the thing, or a person's face, behind a person, a pet, or what lies on the ground?
static bool IsHidden(const SandboxObject& thing, Vec2 place, SandboxObject& who) {
    const SandboxObject& bearer = BearerOf(who);
    const SandboxSlot* slot = bearer.belongSlot.get();
    const bool liesFree =
        bearer.configs.drag.isGiver && (!slot || slot->slotTag == SandboxSlot::SlotTag::Ground);
    if (!liesFree && !bearer.person() && !bearer.object().Get<IPet>()) return false;
    const float middle = thing.person() ? 0.65f : 0.5f;
    const Vec2 seen = place + Vec2(0, thing.initialMainSlotRect().y * middle);
    // Balloons hide more than the pot in which they stand.
    return std::ranges::any_of(who.mainSlot()->object().GetAllBelow<Collider>(),
                               [&](const Collider* part) { return part->Contains(seen); });
}

// Does somebody stand nearer to the child than a thing that comes to that place?
static bool IsBefore(SandboxObject& who, const SandboxBehaviour& end, Vec2 place) {
    const SandboxObject& thing = end.giver();
    if (&who == &thing || !who.mainSlot()) return false;
    // Those in the cart or in a hand only pass by.
    IPeopleCart* people = IPeopleCart::instance.get();
    if (who.LiesIn(thing) || (people && who.LiesIn(people->cart())) ||
        SandboxBehaviourDrag::Of(*who.rootBelongObj()))
        return false;
    if (dynamic_cast<const SandboxBehaviourGround*>(&end))
        return BearerOf(who).object().worldPosition().y < place.y;
    if (who.belongSlot == &end.receiver()) return who.order() > thing.order();
    const SandboxObject& furniture = end.receiverObject();
    return !who.LiesIn(furniture) && who.object().worldPosition().z < furniture.object().worldPosition().z;
}

bool SandboxBehaviour::IsSeenAt(Vec2 place) const {
    return std::ranges::none_of(SandboxObjectManager::objects(), [&](SandboxObject* who) {
        return IsBefore(*who, *this, place) && IsHidden(giver(), place, *who);
    });
}

const SandboxObject* SandboxBehaviour::WhoIsInFront(const BehaviourArgs& landing) {
    SandboxBehaviour& end = *landing.targetBehaviour;
    SandboxObject& thing = end.giver();
    const auto* ground = dynamic_cast<const SandboxBehaviourGround*>(&end);
    const SandboxObject* furniture = ground ? nullptr : &end.receiverObject();
    const Vec2 place = ground ? ground->PlaceBelow(landing.targetWorldPosition)
                              : end.receiver().ClosestWorldPoint(thing, false, false);
    // Whoever takes it otherwise, like a hand, shows it.
    if (furniture && std::ranges::count(SandboxBehaviourTypes::Cast(), &end.type()) == 0) return nullptr;

    const SandboxObject* nearest = nullptr;
    float lowest = place.y;
    for (SandboxObject* who : SandboxObjectManager::objects()) {
        const SandboxObject& bearer = BearerOf(*who);
        const float foot = bearer.object().worldPosition().y;
        if (foot >= lowest || !IsBefore(*who, end, place) || !who->mainSlot()->Covers(place)) continue;
        // What lies there itself is no reason to go elsewhere.
        if (furniture && who->LiesIn(*furniture)) continue;
        if (!IsHidden(thing, place, *who) && (furniture || !GoesWith(thing, *who))) continue;
        lowest = foot;
        nearest = &bearer;
    }
    return nearest;
}

bool SandboxBehaviour::PutDown(SandboxObject& obj, Vec2 castWorldPositon) {
    std::optional<BehaviourArgs> found = CastBehaviour(obj, castWorldPositon);
    // Before one may stand another. Nobody comes before who stands below the world's edge.
    for (float lowest = std::numeric_limits<float>::infinity(); found;) {
        const SandboxObject* who = WhoIsInFront(*found);
        if (!who || who->object().worldPosition().y >= lowest) break;
        lowest = who->object().worldPosition().y;
        found = CastBehaviour(obj, who->object().worldPosition());
    }
    if (!found || !found->targetBehaviour) return false;
    found->targetBehaviour->Enter();
    const BehaviourArgs args{.targetWorldPosition = found->targetWorldPosition};
    found->targetBehaviour->Start(&args);
    return true;
}

void SandboxBehaviour::GiverCastBehaviourOrFall(Vec2 castWorldPositon) {
    if (!PutDown(giver(), castWorldPositon)) Fall();
}

void SandboxBehaviour::EndAndLand(Vec2 castWorldPositon) {
    End();
    GiverCastBehaviourOrFall(castWorldPositon);
}

void SandboxBehaviour::Fall() {
    SandboxObject& thing = giver();
    if (SandboxSlot* slot = thing.belongSlot.get())
        slot->RemoveObject(thing, &SandboxWorld::instance()->object());

    constexpr float ground = 0.5f, shortest = 0.1f, speed = 15;
    const Vec2 end{thing.localPosition().x, ground};
    thing.destination = end;
    thing.fall.Kill();
    thing.fall = SandboxObjectTween::DoLoccalConstantMove(thing, end, shortest, speed)
                     .Ease(Ease::InSine)
                     .Owner(*this)
                     .OnComplete([this] {
                         if (status_ == BehaviourStatus::Started) End();
                         if (!complete()) return;
                         giver().destination.reset();
                         if (auto* free = SandboxBehaviourManager::GetBehaviour<SandboxBehaviourEmpty>(
                                 *giver().mainSlot(), giver()))
                             free->Start();
                     });
}

}  // namespace game::Sandbox
