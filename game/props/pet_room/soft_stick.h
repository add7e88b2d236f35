// The stick of the cat teaser, which lies and bends up and down.
#pragma once

#include "engine/drawing/sprite.h"
#include "game/props/common/spring_stick.h"

namespace game::Sandbox {

class SoftStick final : public SpringStick {
 public:
    SoftStick() : SpringStick(800, 5, 2) {}

    // What it looks like.
    Ref<Sprite> sprite;

    MORE_FIELDS(SpringStick, sprite)

    // What pushes it in this frame.
    Vec2 velocityAtBottomPoint{0, 0};

    void ForceStopSpring() override;

    void OnCreate() override;
    void OnFrame() override;
};

}  // namespace game::Sandbox
