// How things are moved: SandboxObjectTween::DoLocalMove(cup, {0, 0}, 0.1f). z and order stay as they are.
#pragma once

#include "engine/motion/tween.h"
#include "game/sandbox/objects/sandbox_object.h"

namespace game::Sandbox {

class SandboxObjectTween {
 public:
    static Tween DoLocalMove(SandboxObject& obj, Vec2 endValue, float duration);
    // So many units of the world in a second, but no shorter than that; 0 is no limit.
    static Tween DoLoccalConstantMove(SandboxObject& obj, Vec2 endValue, float minDuration, float velocity);
    static Tween DoLocalScale(SandboxObject& obj, Vec2 endValue, float duration);
    // To its own size, whatever it is put into on the way.
    static Tween DoOwnScale(SandboxObject& obj, float duration);
    // The shorter way round.
    static Tween DoLocalRotate(SandboxObject& obj, float endValue, float duration);
    static Tween DoLocalPunch(SandboxObject& obj, Vec2 direction, float duration, float vibrato = 10,
                              float elasticity = 1);
    // Adds its way to whatever else moves the object.
    static Tween DoBlendableLocalMove(SandboxObject& obj, Vec2 byValue, float duration);
};

}  // namespace game::Sandbox
