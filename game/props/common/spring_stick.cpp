/*
 * Bends a mesh by treating each vertex as a damped spring around its place at rest. OnCreate has
 * to come first: it takes a mesh of its own, the rest shape and one velocity per vertex. Each call
 * of Spring is then one step of fixed length.
 */
#include "game/props/common/spring_stick.h"

#include <algorithm>
#include <cmath>

#include <glm/geometric.hpp>

#include "engine/drawing/mesh_renderer.h"

namespace game::Sandbox {

void SpringStick::OnCreate() {
    // Other sticks are made of the same mesh.
    auto& renderer = Need<MeshRenderer>();
    renderer.mesh = mesh_ = renderer.mesh->Copy();
    _oriVertices = _curVertices();
    _velocities.assign(_oriVertices.size(), {0, 0});
}

void SpringStick::OnBecameInvisible() {
    isForceStopSpring = true;
    ForceStopSpring();
}

void SpringStick::ForceStopSpring() {
    _curVertices() = _oriVertices;
    std::ranges::fill(_velocities, Vec2(0, 0));
}

// With the limits 2 and 5, a push of length 1 becomes 2 and one of 8 becomes 5. Very short ones
// become none, which also avoids a division by zero.
Vec2 SpringStick::Limited(Vec2 push) const {
    constexpr float least = 0.001f;
    const float speed = glm::length(push);
    return speed > least ? push * (std::clamp(speed, minVelocityMagnitude, maxVelocityMagnitude) / speed)
                         : Vec2(0, 0);
}

void SpringStick::Spring(Vec2 push) {
    std::vector<Vec2>& corners = _curVertices();
    for (size_t i = 0; i < corners.size(); i++) {
        Vec2 &corner = corners[i], &velocity = _velocities[i];
        // At the foot the distance is 0, so with a positive distanceEffect the weight and the top
        // speed are 0 and that corner stays.
        const float weight = std::pow(glm::distance(corner, bottomLocalPos), distanceEffect);
        velocity += push * weight;
        const float speed = glm::length(velocity), most = weight * maxVelocityMagnitude;
        if (speed > most) velocity *= most / speed;
        velocity -= (corner - _oriVertices[i]) * _unitFormScale * stiffness * deltaTime;
        // With a scale of 1, an attenuation of 2 and a step of 0.01, a corner keeps 0.98 of its
        // velocity.
        velocity *= _unitFormScale - attenuation * deltaTime;
        corner += velocity * deltaTime / _unitFormScale;
    }
}

}  // namespace game::Sandbox
