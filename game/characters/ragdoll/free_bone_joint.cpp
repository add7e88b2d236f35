#include "game/characters/ragdoll/free_bone_joint.h"

#include <cmath>

#include <glm/geometric.hpp>

#include "engine/base/clock.h"
#include "game/characters/ragdoll/skeleton_ragdoll.h"

namespace game::Characters {

COMPONENT(FreeBonesJoint2D, "Characters.FreeBonesJoint2D");
COMPONENT(FreeBonesJointNpc2D, "Characters.FreeBonesJointNpc2D");
COMPONENT(FreeBoneJoint2D, "Characters.FreeBoneJoint2D");

namespace {

constexpr float radian = 57.29578f;
// Radians in a second: against the way of the object, down again, and back from beyond a limit.
constexpr float trailing = 2, hanging = 0.98f, returning = 1;

float AngleOf(Vec2 direction) { return std::atan2(direction.y, direction.x) * radian; }

Vec2 Turned(Vec2 direction, float degrees) {
    const float sine = std::sin(degrees / radian), cosine = std::cos(degrees / radian);
    return {direction.x * cosine - direction.y * sine, direction.x * sine + direction.y * cosine};
}

bool IsZero(Vec2 v) { return glm::dot(v, v) < 1e-10f; }

// Turned to where the other one points, but no further than so many radians. A target without direction
// changes nothing.
Vec2 TurnedTowards(Vec2 from, Vec2 to, float atMost) {
    if (IsZero(from) || IsZero(to)) return from;
    // Both angles come from atan2, so their plain difference can be a whole turn off: from 170 to
    // -170 it is -340, where the short way is 20.
    const float way = WrapAngle(AngleOf(to) - AngleOf(from)), most = atMost * radian;
    return Turned(from, std::clamp(way, -most, most));
}

float FrameTime() { return Clock::Delta(); }

}  // namespace

Vec2 FreeBonesJoint2D::right() const { return Turned({1, 0}, object().worldRotation() + lengthwise); }
void FreeBonesJoint2D::right(Vec2 direction) { object().worldRotation(AngleOf(direction) - lengthwise); }

void FreeBonesJoint2D::OnFirstFrame() { direction_ = right(); }

FreeBonesJoint2D::Valid FreeBonesJoint2D::ValidAngle(Vec2 current) const {
    if (!useLimits || IsZero(current)) return {true, current};
    // With limits of -20 and 20 around a direction_ at 0 degrees, 30 comes back as 20 and not
    // valid, while 15 comes back unchanged.
    const float angle = WrapAngle(AngleOf(current) - AngleOf(direction_));
    if (angle > limits.max) return {false, Turned(direction_, limits.max)};
    if (angle < limits.min) return {false, Turned(direction_, limits.min)};
    return {true, current};
}

void FreeBonesJoint2D::OnLateFrame() {
    if (!ragdoll) return;
    if (!IsZero(ragdoll->velocity()))
        right(TurnedTowards(right(), -ragdoll->velocity(), trailing * FrameTime()));
    const Valid now = ValidAngle(right());
    right(TurnedTowards(now.direction, Vec2(0, -1) + direction_,
                        (now.valid ? hanging : returning) * FrameTime()));
}

// --- Those that see their limits from the ragdoll

const SceneObject& FreeBoneJoint2D::main() const { return ragdoll->object(); }

// Reads the ragdoll's rotation, so ragdoll must be set before the first frame; AddJoint does that
// right after adding the joint.
void FreeBoneJoint2D::OnFirstFrame() { direction_ = Turned(right(), -main().worldRotation()); }

Vec2 FreeBoneJoint2D::GetValidTarget() const {
    // With the ragdoll upright, gravity 1 and direction_ (1, 0), this is (1, -1) or -45 degrees,
    // which limits of 20 to either side cut to -20.
    Vec2 target = Turned({0, -1}, -main().worldRotation()) * gravity + direction_;
    if (IsZero(target)) target = direction_;
    if (const float length = glm::length(target); length < 0.25f) target /= length;
    return ValidAngle(target).direction;
}

void FreeBoneJoint2D::OnLateFrame() {
    if (!canWork || !ragdoll || ragdoll->IsHolded()) return;
    if (!IsZero(ragdoll->velocity()))
        right(TurnedTowards(right(), -ragdoll->velocity(), trailing * FrameTime()));
    const float turn = main().worldRotation();
    const Vec2 from = ValidAngle(Turned(right(), -turn)).direction;
    right(Turned(TurnedTowards(from, GetValidTarget(), hanging * FrameTime()), turn));
}

}  // namespace game::Characters
