// The clock on the wall: a tap lets its hands run through half a day, and it rings.
#pragma once

#include "engine/motion/routine.h"
#include "engine/scene/scene_object.h"

namespace game::Sandbox {

using namespace engine;

// Stands beside the clock's slot and its animator.
class ClickClock final : public Component {
 public:
    Ref<SceneObject> Hour, Minute;
    FIELDS(Hour, Minute)

    void OnFirstFrame() override;

 private:
    Routine Ring();
};

}  // namespace game::Sandbox
