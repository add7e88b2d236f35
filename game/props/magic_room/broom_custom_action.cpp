#include "game/props/magic_room/broom_custom_action.h"

#include <algorithm>
#include <cmath>

#include "game/characters/people/custom_action_adult.h"
#include "game/sandbox/behaviours/sandbox_behaviour.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/memory.h"

namespace game::Sandbox {

COMPONENT(BroomCustomAction, "BroomCustomAction");

void BroomCustomAction::OnFirstFrame() {
    slot->onClick().Add(this, [this] {
        if (isHolded_) return;
        if (isBobbing()) {
            stopAni();
        } else {
            TakeOff();
        }
    });
}

bool BroomCustomAction::isRidden() const {
    return std::ranges::any_of(containers, [](const auto& seat) { return seat->objectCount() > 0; });
}

void BroomCustomAction::ShowTrail(bool shown) const {
    if (dragParticleRoot) dragParticleRoot->active(shown);
}

void BroomCustomAction::TakeOff() {
    ShowTrail(true);
    Rise();
}

void BroomCustomAction::stopAni() {
    if (!isBobbing()) return;
    ShowTrail(isDragging_);
    ComeToRest();
}

void BroomCustomAction::BeHeld(bool held) {
    if (held) {
        stopAni();
        PointTo(false);
    }
    isHolded_ = held;
    for (const auto& seat : containers) {
        if (held) {
            seat->interactiveLockers.insert(this);
        } else {
            seat->interactiveLockers.erase(this);
        }
    }
}

// --- Riders

void BroomCustomAction::StartCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                                    SandboxBehaviour&) {
    if (isHolded_) return;
    Need<SandboxObject>().configs.hold.canHold = false;
    const bool isPerson = giver.variety == "Adult";
    if (!isPerson && giver.variety != "Animal" && giver.variety != "Pet") return;
    if (isPerson) giver.Start(SitDown(giver, receiver));
    TakeOff();
}

Routine BroomCustomAction::SitDown(Ref<SandboxObject> rider, Ref<SandboxSlot> seat) {
    const auto& body = rider->Need<CustomActionAdult>();
    body.Sit(true);
    co_await Until([&] { return rider->person()->isReady(); });
    if (rider->belongSlot != seat) co_return;
    seat->localPosition({seat->localPosition().x, rider->person()->isAdult() ? -1 : -0.5f});
    // The clothes, which fall in another way now, have only just been put on.
    body.Sit(true);
}

void BroomCustomAction::EndCustomActionAfterPlace(SandboxSlot& receiver, SandboxObject& giver,
                                                  SandboxBehaviour& behaviour) {
    // Many are carried past and don't sit down.
    if (isHolded_ || behaviour.lastStatus() != BehaviourStatus::Started) return;
    if (giver.variety == "Adult") giver.Need<CustomActionAdult>().Sit(false);
    // The next one may have shorter legs.
    receiver.localPosition({receiver.localPosition().x, receiver.initialLocalPosition().y});
    if (isRidden()) return;
    Need<SandboxObject>().configs.hold.canHold = true;
    stopAni();
}

// --- In the child's hand

void BroomCustomAction::PointTo(bool right) const {
    const float side = right ? -1 : 1;
    look->localScale({side, 1});
    for (const auto& seat : containers)
        seat->localPosition({seat->initialLocalPosition().x * side, seat->localPosition().y});
}

void BroomCustomAction::OnFrame() {
    if (!isDragging_) return;
    // A hand that trembles doesn't turn it.
    constexpr float way = 0.5f;
    const float here = SandboxWorld::instance()->object().ToLocal(object().worldPosition()).x;
    if (std::abs(here - knownAt_) < way) return;
    PointTo(here > knownAt_);
    knownAt_ = here;
}

void BroomCustomAction::StartCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    isDragging_ = true;
    knownAt_ = SandboxWorld::instance()->object().ToLocal(object().worldPosition()).x;
    ShowTrail(true);
}

void BroomCustomAction::EndCustomActionDrag(SandboxSlot&, SandboxObject&, SandboxBehaviour&) {
    isDragging_ = false;
    ShowTrail(isBobbing());
}

void BroomCustomAction::Serialize() { Remember(*this, look->localScale().x < 0); }

void BroomCustomAction::Deserialize() { PointTo(Recall<bool>(*this).value_or(false)); }

}  // namespace game::Sandbox
