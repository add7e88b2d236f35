#include "game/sandbox/touch/slot_gesture.h"

#include <cmath>

#include <glm/geometric.hpp>

#include "game/foundation/data_page.h"
#include "game/sandbox/behaviours/sandbox_behaviour_drag.h"
#include "game/sandbox/behaviours/sandbox_behaviour_manager.h"
#include "game/sandbox/objects/sandbox_camera.h"
#include "game/sandbox/touch/sandbox_click_trigger.h"
#include "game/sandbox/touch/sandbox_drag_trigger.h"
#include "game/services/ktasc_helper.h"

namespace game::Sandbox {

COMPONENT(SlotGesture, "Sandbox.SlotGesture");

// --- What a slot offers

SandboxSlot::ClickedEvent& SandboxSlot::onClick() {
    if (!std::exchange(clickTriggerInstalled_, true)) SlotGesture::InstallClick(*this);
    return onTap;
}

void SandboxSlot::CheckRemoveThief(PointerEvent* data) {
    const Ref<SandboxDragTrigger> thief = std::exchange(dragEventThief_, nullptr);
    if (thief && data) thief->OnEndDrag(*data);
}

// --- Taps

void SlotGesture::InstallClick(SandboxSlot& slot) {
    slot.GetTrigger<SandboxClickTrigger>().onPointerClick.Add(&slot, [&slot](PointerEvent&) { Click(slot); });
    SandboxSlot* main = slot.main();
    if (main && main != &slot && main->object().Get<SlotGesture>()) PassOnDrags(slot, *main);
}

void SlotGesture::PassOnDrags(SandboxSlot& from, SandboxSlot& main) {
    using Trigger = SandboxDragTrigger;
    Trigger &own = from.GetTrigger<Trigger>(), &whole = main.GetTrigger<Trigger>();
    for (const auto& [event, handler] : {std::pair{&Trigger::onPointerDown, &Trigger::OnPointerDown},
                                         {&Trigger::onPointerUp, &Trigger::OnPointerUp},
                                         {&Trigger::onBeginDrag, &Trigger::OnBeginDrag},
                                         {&Trigger::onDrag, &Trigger::OnDrag},
                                         {&Trigger::onEndDrag, &Trigger::OnEndDrag}})
        (own.*event).Add(&whole, [&whole, handler](PointerEvent& finger) { (whole.*handler)(finger); });
}

void SlotGesture::Click(SandboxSlot& slot) {
    SandboxObject* thing = slot.sandboxObject();
    if (!thing || (thing->clickPredicate && !thing->clickPredicate())) return;
    if ((slot.main() && slot.main()->isDragged()) || !slot.Interactive()) return;
    const std::string path = thing->path;
    slot.onTap();
    KTASCHelper::Track("interact", {NameOf(DataPage::instance().currentPage()), 1, path});
}

// --- Carrying

void SlotGesture::Install(SandboxSlot& mainSlot) {
    SandboxObject& thing = *mainSlot.sandboxObject();
    if (!SandboxBehaviourManager::GetBehaviour<SandboxBehaviourDrag>(mainSlot, thing)) return;
    auto& gesture = *mainSlot.object().Add<SlotGesture>();
    gesture.slot_ = mainSlot;
    auto& trigger = mainSlot.GetTrigger<SandboxDragTrigger>();
    trigger.onPointerDown.Add(&gesture, [&gesture](PointerEvent& finger) { gesture.Press(finger); });
    trigger.onBeginDrag.Add(&gesture, [&gesture](PointerEvent& finger) { gesture.BeginDrag(finger); });
    trigger.onDrag.Add(&gesture, [&gesture](PointerEvent& finger) { gesture.Drag(finger); });
    trigger.onEndDrag.Add(&gesture, [&gesture](PointerEvent& finger) { gesture.EndDrag(finger); });
    trigger.onPointerUp.Add(&gesture, [&gesture](PointerEvent&) { gesture.Release(); });
    for (SandboxSlot* slot : thing.slots())
        if (slot != &mainSlot && slot->clickTriggerInstalled_) PassOnDrags(*slot, mainSlot);
}

SandboxBehaviourDrag* SlotGesture::drag() const {
    return SandboxBehaviourManager::GetBehaviour<SandboxBehaviourDrag>(*slot_, *slot_->sandboxObject());
}

bool SlotGesture::MayDrag() const {
    const auto& predicate = slot_->sandboxObject()->dragPredicate;
    return !predicate || predicate();
}

bool SlotGesture::IsHeldBy(const PointerEvent& finger) const {
    return Need<SandboxDragTrigger>().downEventData == &finger;
}

void SlotGesture::Press(PointerEvent& finger) {
    pointerDownPosition_ = finger.position;
    dragLength_ = 0;
    slot_->isDragged_ = false;
    if (const auto* carrying = drag(); carrying && carrying->IsEnabled())
        Restart(holding_, PickUpWhenHeldStill(finger));
}

Routine SlotGesture::PickUpWhenHeldStill(Ref<PointerEvent> finger) {
    co_await Seconds(0.3);
    if (!MayDrag()) co_return;
    PickUp(*finger);
    slot_->CheckRemoveThief(finger.get());
}

void SlotGesture::PickUp(PointerEvent& finger) {
    const BehaviourArgs args{.pointerEventData = finger};
    slot_->isDragged_ = true;
    if (auto* carrying = drag()) carrying->Start(&args);
}

void SlotGesture::BeginDrag(PointerEvent& finger) {
    if (!IsHeldBy(finger)) return;
    if (SandboxDragTrigger* thief = slot_->dragEventThief()) thief->OnBeginDrag(finger);
    canDrag_ = true;
}

void SlotGesture::Drag(PointerEvent& finger) {
    if (!IsHeldBy(finger)) return;
    holding_.Stop();
    if (LendToThief(finger)) return;
    canDrag_ = canDrag_ && MayDrag();
    auto* carrying = drag();
    if (!canDrag_ || !carrying || !carrying->IsEnabled()) return;
    if (carrying->status() == BehaviourStatus::Ended) PickUp(finger);
    carrying->Drag(finger);
}

bool SlotGesture::LendToThief(PointerEvent& finger) {
    SandboxDragTrigger* thief = slot_->dragEventThief();
    if (!thief) return false;
    const Camera& camera = SandboxCamera::instance()->camera();
    const Vec2 here = camera.ToWorld(finger.position);
    dragLength_ += glm::distance(here, camera.ToWorld(finger.position - finger.movement));
    // Early on, a pull upwards or downwards takes the thing out. Later the list keeps the finger.
    constexpr float early = 2, pull = 0.5f;
    const float height = here.y - camera.ToWorld(pointerDownPosition_).y;
    if (dragLength_ < early && std::abs(height) > pull) {
        slot_->CheckRemoveThief(&finger);
    } else {
        finger.canClick = false;
        thief->OnDrag(finger);
    }
    return true;
}

void SlotGesture::EndDrag(PointerEvent& finger) {
    if (SandboxDragTrigger* thief = slot_->dragEventThief()) thief->OnEndDrag(finger);
}

void SlotGesture::Release() {
    holding_.Stop();
    if (auto* carrying = drag(); carrying && carrying->status() == BehaviourStatus::Started) carrying->End();
}

}  // namespace game::Sandbox
