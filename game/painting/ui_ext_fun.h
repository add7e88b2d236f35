// Listens to a single kind of touch on an element of the interface: AddOnPointerUp(listener, [] { … }).
#pragma once

#include <functional>
#include <utility>

#include "game/foundation/event_trigger_listener.h"

namespace game {

class UIExtFun {
    using Trigger = PAVEN::MODULE::EventTriggerListener;
    using Kind = Trigger::PointerDelegate Trigger::*;
    using Call = std::function<void()>;

 public:
    static void AddCall(Trigger& trigger, std::function<void(engine::PointerEvent&)> call, Kind kind) {
        if (!call) return;
        (trigger.*kind)
            .Add(&trigger, [call = std::move(call)](engine::SceneObject&, engine::PointerEvent& finger) {
                call(finger);
            });
    }
    static void AddCall(Trigger& trigger, Call call, Kind kind) {
        if (call)
            AddCall(
                trigger, [call = std::move(call)](engine::PointerEvent&) { call(); }, kind);
    }

    static void AddOnPointerEnter(Trigger& trigger, Call call) {
        AddCall(trigger, std::move(call), &Trigger::OnEnter);
    }
    static void AddOnPointerExit(Trigger& trigger, Call call) {
        AddCall(trigger, std::move(call), &Trigger::OnExit);
    }
    static void AddOnPointerDown(Trigger& trigger, Call call) {
        AddCall(trigger, std::move(call), &Trigger::OnDown);
    }
    static void AddOnPointerUp(Trigger& trigger, Call call) {
        AddCall(trigger, std::move(call), &Trigger::OnUp);
    }
    static void AddOnPointerClick(Trigger& trigger, Call call) {
        AddCall(trigger, std::move(call), &Trigger::OnClick);
    }
    static void AddOnDrag(Trigger& trigger, Call call) {
        AddCall(trigger, std::move(call), &Trigger::OnDragging);
    }
    static void AddOnBeginDrag(Trigger& trigger, Call call) {
        AddCall(trigger, std::move(call), &Trigger::OnBeginDragging);
    }
    static void AddOnEndDrag(Trigger& trigger, Call call) {
        AddCall(trigger, std::move(call), &Trigger::OnEndDragging);
    }
    static void AddOnInitializePotentialDrag(Trigger& trigger, Call call) {
        AddCall(trigger, std::move(call), &Trigger::OnInitializePotentialDragging);
    }
};

}  // namespace game
