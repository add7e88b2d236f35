// Finds out which listening thing in the world the first finger presses. One of them watches for all.
#pragma once

#include "game/spare/panels/library/collider_event_trigger_listener.h"

namespace game::PVLibraryTarnUGUI {

class ColliderEventChecker final : public Component {
 public:
    // Who got the last press, until the release.
    Ref<ColliderEventTriggerListener> mListener;

    void OnFrame() override;

 private:
    // The topmost that listens gets it, also through others that don't.
    void Press(Vec2 screen);
};

}  // namespace game::PVLibraryTarnUGUI
