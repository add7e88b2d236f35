// Whether a finger is on the interface, where it means something else than on the world behind.
#pragma once

#include "engine/input/fingers.h"
#include "engine/pointer/event_system.h"

namespace game {

struct InputTool {
    // Says yes until it is reset, whatever lies there.
    static inline bool isOnUI = false;

    // Only the first finger counts.
    static bool CheckMouseOnUI() { return isOnUI || CheckMouseOnUGUI(); }
    static bool CheckFingerOnUI(int finger) { return isOnUI || engine::EventSystem::PointerOverUi(finger); }
    static bool CheckMouseOnUGUI() {
        const engine::Finger* finger = engine::Fingers::First();
        return finger && engine::EventSystem::PointerOverUi(finger->id);
    }
};

}  // namespace game
