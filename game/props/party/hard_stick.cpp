#include "game/props/party/hard_stick.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/base/clock.h"
#include "engine/drawing/camera.h"

namespace game::Sandbox {

COMPONENT(HardStick, "HardStick");

namespace {

Vec2 Direction(Vec2 way) {
    const float length = glm::length(way);
    return length > 1e-5f ? way / length : Vec2(0, 0);
}

// Turns something upright toward a direction, by so many radians at most.
void Lean(SceneObject& thing, Vec2 direction, float most) {
    if (direction == Vec2(0, 0)) return;
    const float now = thing.worldRotation(), wanted = glm::degrees(std::atan2(-direction.x, direction.y));
    const float step = glm::degrees(most);
    thing.worldRotation(now + std::clamp(WrapAngle(wanted - now), -step, step));
}

}  // namespace

void HardStick::OnFirstFrame() {
    preLPos = object().worldPosition();
    for (const Ref<SceneObject>& child : children)
        childOffsets.push_back(Vec2(child->worldPosition()) - upWorldPos());
}

Vec2 HardStick::upWorldPos() const {
    const std::vector<Vec2>& corners = _curVertices();
    const float left = corners.front().x, right = corners.back().x;
    return object().ToWorld({right + (right - left) * 0.5f, corners.front().y});
}

void HardStick::OnFrame() {
    if (isForceStopSpring) return;
    const Vec2 here = object().worldPosition(), back = std::exchange(preLPos, here) - here;
    if (Camera::Main()) {
        stickVelocity = BeginDrag ? back : Vec2(0, 0);
        if (BeginDrag) balloonVelocityDir = Direction(back);
    }
    stickVelocity = Limited({stickVelocity.x, 0});
    if (stickVelocity == Vec2(0, 0)) balloonVelocityDir = Direction(up()) + _velocities.front();
    Spring(stickVelocity);
    Hold();
    for (const Ref<SceneObject>& child : children) {
        if (!child) continue;
        Lean(*child, balloonVelocityDir, Clock::Delta() * rotateSpeed);
        Lean(*child, up(), Clock::Delta() * revertSpeed);
    }
}

void HardStick::Hold() const {
    const Vec2 tip = upWorldPos();
    for (size_t i = 0; i < childOffsets.size(); i++)
        if (children[i]) children[i]->worldPosition(tip + childOffsets[i]);
}

void HardStick::ForceStopSpring() {
    SpringStick::ForceStopSpring();
    stickVelocity = balloonVelocityDir = {0, 0};
    preLPos = object().worldPosition();
    Hold();
    for (const Ref<SceneObject>& child : children)
        if (child) child->worldRotation(object().worldRotation());
}

}  // namespace game::Sandbox
