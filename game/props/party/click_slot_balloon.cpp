#include "game/props/party/click_slot_balloon.h"

#include "engine/base/log.h"
#include "game/sandbox/behaviours/landing.h"
#include "game/sandbox/objects/sandbox_world.h"
#include "game/sandbox/records/sandbox_object_manager.h"

namespace game::Sandbox {

COMPONENT(ClickSlotBalloon, "ClickSlotBalloon");

void ClickSlotBalloon::OnFirstFrame() {
    _balloonSlot = CA->Need<SandboxObject>().FindSlot("GiftContainer");
    _balloonSlot->object().active(false);
    Need<SandboxSlot>().onClick().Add(this, [this] { Pop(); });
}

void ClickSlotBalloon::Pop() {
    constexpr const char* pop = "aniClick";
    if (ske->current() != pop) ske->Play(pop).onEnd.Add(this, [this] { Burst(); });
}

void ClickSlotBalloon::Burst() {
    auto& bunch = CA->Need<SandboxObject>();
    std::erase(CA->Sticks, &object().NeedPath("Stick").Need<HardStick>());
    bunch.RemoveSlot(Need<SandboxSlot>());
    LogError("{}>>>>>>>>>>>>>>>>", _balloonSlot->objectCount());
    if (_balloonSlot->objectCount() > 0) Drop(*_balloonSlot->objects().front());
    Destroy(&object());

    if (!CA->Sticks.empty()) return;
    if (bunch.currentBehaviour) bunch.currentBehaviour->End();
    SandboxObjectManager::ResetObjectData(bunch, true, true);
    Destroy(&bunch.object());
}

void ClickSlotBalloon::Drop(SandboxObject& gift) {
    Landing::TakeOut(gift);
    gift.object().worldPosition(Vec2(object().child(0)->worldPosition()));
    if (const Vec2 here = gift.localPosition(); here.y < 0) gift.localPosition(here + Vec2(0, 1));
    SandboxBehaviour::PutDown(gift, gift.object().worldPosition());
}

}  // namespace game::Sandbox
