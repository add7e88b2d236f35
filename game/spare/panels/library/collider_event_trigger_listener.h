// Lets code listen to presses on a thing in the world that has a collider.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/scene_object.h"

namespace game::PVLibraryTarnUGUI {

using namespace engine;

class ColliderEventChecker;

class ColliderEventTriggerListener final : public Component {
 public:
    using Action = Event<SceneObject&>;

    // The one of an object, which gets one when it has none.
    static ColliderEventTriggerListener& Get(SceneObject& object);
    // Makes sure that somebody watches the fingers.
    static void InitChecker();
    static inline Ref<ColliderEventChecker> mChecker;

    // OnClick comes with the press, just before OnDown.
    Action OnClick, OnDown, OnUp;
    // Nothing raises these.
    Action OnEnter, OnExit, OnDragging;

    void FixedOnMouseUpAsButton() { OnClick(object()); }
    void FixedOnMouseDown() { OnDown(object()); }
    void FixedOnMouseUp() { OnUp(object()); }
};

}  // namespace game::PVLibraryTarnUGUI
