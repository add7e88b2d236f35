// The stick of a balloon. It bends to the sides when it is carried, and what it holds leans over.
#pragma once

#include "game/props/common/spring_stick.h"

namespace game::Sandbox {

class HardStick final : public SpringStick {
 public:
    HardStick() : SpringStick(100, 10, 1.5f) {}

    // What it holds at its tip.
    std::vector<Ref<SceneObject>> children;
    // How fast that leans over, and rights itself, in radians per second.
    float rotateSpeed = 0, revertSpeed = 0;

    MORE_FIELDS(SpringStick, children, rotateSpeed, revertSpeed)

    // Is it being carried?
    bool BeginDrag = false;

    void ForceStopSpring() override;

    void OnFirstFrame() override;
    void OnFrame() override;

 private:
    Vec2 upWorldPos() const;
    Vec2 up() const { return object().placement().ApplyDirection({0, 1}); }
    // Brings its children to its tip.
    void Hold() const;

    // What pushes it, and where to its children lean.
    Vec2 stickVelocity{0, 0}, balloonVelocityDir{0, 0};
    Vec2 preLPos{0, 0};
    std::vector<Vec2> childOffsets;
};

}  // namespace game::Sandbox
