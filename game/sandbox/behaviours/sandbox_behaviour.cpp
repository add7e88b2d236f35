#include "game/sandbox/behaviours/sandbox_behaviour.h"

#include "engine/base/log.h"
#include "game/foundation/data_page.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/behaviours/sandbox_behaviour_contact.h"
#include "game/sandbox/behaviours/sandbox_behaviour_empty.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/objects/sandbox_object_maskable.h"
#include "game/sandbox/objects/sandbox_world.h"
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
    return Landing::Below(obj, castWorldPositon);
}

bool SandboxBehaviour::PutDown(SandboxObject& obj, Vec2 castWorldPositon) {
    const std::optional<BehaviourArgs> found = CastBehaviour(obj, castWorldPositon);
    if (!found) return false;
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
