#include "game/foundation/touch_event_trigger.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/input/fingers.h"
#include "engine/scene/scenes.h"
#include "engine/screen/screen.h"

namespace game {

COMPONENT(TouchEventTrigger, "TouchEventTrigger");

namespace {

Ref<TouchEventTrigger> s_Current;
// Also while it is switched off: another one beside it would then take all touches.
Ref<EventSystem> s_CurrentEventSystem;

bool IsOver(const TouchEventData& touch) {
    const Finger* finger = Fingers::Find(touch.pointerId);
    return touch.pointerEventData->released || !finger || finger->up;
}

}  // namespace

TouchEventTrigger& TouchEventTrigger::Get(SceneObject& target) {
    return *target.GetOrAdd<TouchEventTrigger>();
}

// What lies on the screen elsewhere, a palm perhaps, keeps no button from the next finger.
TouchEventTrigger* TouchEventTrigger::current() {
    return s_Current && s_Current->held() ? s_Current.get() : nullptr;
}

bool TouchEventTrigger::held() const {
    return running() &&
           std::ranges::any_of(touches_, [](const auto& touch) { return !IsOver(*touch.second); });
}

void TouchEventTrigger::Clear() {
    for (auto* event : {&onTouchBegan, &onTouchMoved, &onTouchEnded, &onClick}) event->Clear();
}

void TouchEventTrigger::OnCreate() {
    if (!s_CurrentEventSystem) s_CurrentEventSystem = Scenes::FindFirst<EventSystem>();
    if (!s_CurrentEventSystem) SceneObject::Create("EventSystem")->Add<EventSystem>();
}

Vec3 TouchEventTrigger::ToWorld(Vec2 screen) const {
    return {eventCamera()->ToWorld(screen), object().worldPosition().z};
}

void TouchEventTrigger::OnPointerDown(PointerEvent& event) {
    if (!eventCamera()) return;
    if (current() && s_Current != this) return;
    s_Current = this;
    EndLostTouches();
    if (!multiTouchEnabled && !touches_.empty() && !touches_.contains(event.finger)) return;

    const auto touch = std::make_shared<TouchEventData>();
    touch->screenPosition = touch->lastScreenPosition = touch->touchBeganPositionOnScreen = event.position;
    touch->worldPosition = touch->lastWorldPostion = touch->touchBeganPositionInWorld =
        ToWorld(event.position);
    touch->pointerId = event.finger;
    touch->pointerEventData = event;
    touches_[event.finger] = touch;
    onTouchBegan(object(), *touch);
    hasTouchEvents_ = true;
}

void TouchEventTrigger::OnDrag(PointerEvent& event) {
    const auto found = touches_.find(event.finger);
    if (found == touches_.end() || !eventCamera()) return;
    const std::shared_ptr<TouchEventData> touch = found->second;
    touch->screenPosition = event.position;
    touch->worldPosition = ToWorld(event.position);
    touch->deltaOnScreen = touch->screenPosition - touch->lastScreenPosition;
    touch->deltaInWorld = touch->worldPosition - touch->lastWorldPostion;
    touch->pointerEventData = event;

    const Vec2 way = touch->screenPosition - touch->touchBeganPositionOnScreen;
    if (!touch->isDragOut && glm::length(way) >= Screen::size().y / 1080 * dragOutThreshold) {
        touch->isDragOut = true;
        touch->dragOutAngle = glm::degrees(std::atan2(way.y, way.x));
    }
    onTouchMoved(object(), *touch);
    touch->lastScreenPosition = touch->screenPosition;
    touch->lastWorldPostion = touch->worldPosition;
    hasTouchEvents_ = true;
}

void TouchEventTrigger::OnPointerUp(PointerEvent& event) {
    const auto found = touches_.find(event.finger);
    if (found == touches_.end()) return;
    const std::shared_ptr<TouchEventData> touch = found->second;
    // First: whoever hears of the end may hide the object, and the click still follows.
    touches_.erase(found);
    // A finger that is still down was taken away by something else that it drags.
    if (!event.canClick || !IsOver(*touch)) touch->isDragOut = true;
    onTouchEnded(object(), *touch);
    if (!touch->isDragOut) onClick(object(), *touch);
    hasTouchEvents_ = true;
}

// What is held while it goes away is not clicked when it comes back.
void TouchEventTrigger::OnDisable() {
    for (const auto& [finger, touch] : touches_) touch->isDragOut = true;
}

void TouchEventTrigger::EndLostTouches() {
    for (const auto& [finger, touch] : TouchEventDataDict(touches_))
        if (IsOver(*touch)) OnPointerUp(*touch->pointerEventData);
}

void TouchEventTrigger::OnLateFrame() {
    EndLostTouches();
    if (!std::exchange(hasTouchEvents_, false)) return;
    if (multiTouchEnabled && !touches_.empty()) onMultiTouchEvent(object(), touches_);
}

}  // namespace game
