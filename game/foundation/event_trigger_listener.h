// Lets code listen to all that fingers do on an object. The handlers get that object and the touch.
#pragma once

#include "engine/pointer/handlers.h"

namespace engine {
class Graphic;
}

namespace game::PAVEN::MODULE {

using namespace engine;

// It also keeps drags from what lies above it.
class EventTriggerListener final : public Component,
                                   public HandlesClick,
                                   public HandlesDown,
                                   public HandlesEnter,
                                   public HandlesDrag,
                                   public HandlesEndDrag,
                                   public HandlesBeginDrag,
                                   public HandlesPotentialDrag,
                                   public HandlesExit,
                                   public HandlesUp {
 public:
    using PointerDelegate = Event<SceneObject&, PointerEvent&>;

    // The one of an object, which gets one when it has none.
    static EventTriggerListener& Get(SceneObject& object);
    static void Remove(SceneObject& object);
    static void Remove(Graphic& graphic);

    PointerDelegate OnClick, OnDown, OnEnter, OnExit, OnUp;
    PointerDelegate OnDragging, OnBeginDragging, OnEndDragging, OnInitializePotentialDragging;
    // Also told of a click, after OnClick; files can fill it in.
    Event<> OnTarnClick;

    FIELDS(OnTarnClick)

    // Makes these two the only ones that hear of presses and releases.
    void SetCommonClick(PointerDelegate::Handler onPointDown, PointerDelegate::Handler onPointUp);

    void OnPointerClick(PointerEvent& event) override;
    void OnPointerDown(PointerEvent& event) override { OnDown(object(), event); }
    void OnPointerEnter(PointerEvent& event) override { OnEnter(object(), event); }
    void OnDrag(PointerEvent& event) override { OnDragging(object(), event); }
    void OnEndDrag(PointerEvent& event) override { OnEndDragging(object(), event); }
    void OnBeginDrag(PointerEvent& event) override { OnBeginDragging(object(), event); }
    void OnPotentialDrag(PointerEvent& event) override { OnInitializePotentialDragging(object(), event); }
    void OnPointerExit(PointerEvent& event) override { OnExit(object(), event); }
    void OnPointerUp(PointerEvent& event) override { OnUp(object(), event); }
};

}  // namespace game::PAVEN::MODULE

namespace game::PVLibraryTarnUGUI {

// The interface library knows it under the same name.
using PAVEN::MODULE::EventTriggerListener;

}  // namespace game::PVLibraryTarnUGUI
