#include "game/sandbox/objects/sandbox_object_tween.h"

#include <glm/geometric.hpp>

namespace game::Sandbox {

Tween SandboxObjectTween::DoLocalMove(SandboxObject& obj, Vec2 endValue, float duration) {
    return MoveTo(obj.object(), endValue, duration);
}

Tween SandboxObjectTween::DoLoccalConstantMove(SandboxObject& obj, Vec2 endValue, float minDuration,
                                               float velocity) {
    const float way = glm::distance(obj.TransformPoint(obj.localPosition()), obj.TransformPoint(endValue));
    return DoLocalMove(obj, endValue, std::max(way / velocity, minDuration));
}

Tween SandboxObjectTween::DoLocalScale(SandboxObject& obj, Vec2 endValue, float duration) {
    return ScaleTo(obj.object(), endValue, duration);
}

Tween SandboxObjectTween::DoOwnScale(SandboxObject& obj, float duration) {
    return Animate(obj, &SandboxObject::growth, &SandboxObject::growth, {1, 1}, duration);
}

Tween SandboxObjectTween::DoLocalRotate(SandboxObject& obj, float endValue, float duration) {
    return RotateTo(obj.object(), endValue, duration);
}

Tween SandboxObjectTween::DoLocalPunch(SandboxObject& obj, Vec2 direction, float duration, float vibrato,
                                       float elasticity) {
    return PunchPosition(obj.object(), direction, duration, vibrato, elasticity);
}

Tween SandboxObjectTween::DoBlendableLocalMove(SandboxObject& obj, Vec2 byValue, float duration) {
    return MoveBy(obj.object(), byValue, duration);
}

}  // namespace game::Sandbox
