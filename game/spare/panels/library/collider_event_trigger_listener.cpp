/*
 * Hands out the press listener of an object. Before that it makes sure that one shared checker
 * exists, found in the scenes or made on an object of its own.
 */
#include "game/spare/panels/library/collider_event_trigger_listener.h"

#include "engine/scene/scenes.h"
#include "game/spare/panels/library/collider_event_checker.h"

namespace game::PVLibraryTarnUGUI {

COMPONENT(ColliderEventTriggerListener, "PVLibraryTarnUGUI.ColliderEventTriggerListener");

ColliderEventTriggerListener& ColliderEventTriggerListener::Get(SceneObject& object) {
    InitChecker();
    return *object.GetOrAdd<ColliderEventTriggerListener>();
}

void ColliderEventTriggerListener::InitChecker() {
    // A checker that is leaving counts as none, so another is looked for.
    if (mChecker && !mChecker->leaving()) return;
    mChecker = Scenes::FindFirst<ColliderEventChecker>();
    if (mChecker) return;
    if (SceneObject* checker = SceneObject::Create("Checker"))
        mChecker = checker->Add<ColliderEventChecker>();
}

}  // namespace game::PVLibraryTarnUGUI
