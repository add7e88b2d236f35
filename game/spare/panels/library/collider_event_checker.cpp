/*
 * Follows the first finger in each frame: a press is handed to a listener in the world, which is
 * remembered until the finger goes up.
 */
#include "game/spare/panels/library/collider_event_checker.h"

#include "engine/drawing/camera.h"
#include "engine/geometry/colliders.h"
#include "engine/pointer/hit.h"
#include "game/foundation/input_tool.h"

namespace game::PVLibraryTarnUGUI {

COMPONENT(ColliderEventChecker, "PVLibraryTarnUGUI.ColliderEventChecker");

void ColliderEventChecker::OnFrame() {
    const Finger* finger = Fingers::First();
    if (!finger) return;
    // A press on the user interface must not also reach what lies behind it in the world.
    if (finger->down && !InputTool::CheckMouseOnUI()) {
        Press(finger->position);
    } else if (finger->up && mListener) {
        // The release goes to whoever got the press, even if the finger has moved off it since.
        mListener->FixedOnMouseUp();
        mListener = nullptr;
    }
}

void ColliderEventChecker::Press(Vec2 screen) {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    for (const Collider* hit : FromTop(Colliders::At(camera->ToWorld(screen)))) {
        mListener = hit->object().Get<ColliderEventTriggerListener>();
        if (!mListener) continue;
        mListener->FixedOnMouseUpAsButton();
        mListener->FixedOnMouseDown();
        return;
    }
}

}  // namespace game::PVLibraryTarnUGUI
