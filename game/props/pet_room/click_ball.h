// A ball that bounces twice when it is tapped.
#pragma once

#include "engine/motion/routine.h"
#include "engine/scene/scene_object.h"

namespace game::Sandbox {

using namespace engine;

// Stands on the ball's "Main": where that is carried to doesn't matter then.
class ClickBall final : public Component {
 public:
    void OnFirstFrame() override;

 private:
    Routine Bounce();

    Vec2 originpos{0, 0};
    RoutineHandle bouncing_;
};

}  // namespace game::Sandbox
