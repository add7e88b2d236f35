/*
 * Keeps the first point, then splits the path at the point farthest from the line between its
 * ends, until none is farther than the tolerance. Each stretch adds only what follows its first
 * point, so a split point isn't added twice.
 */
#include "engine/geometry/simplify.h"

#include <cstddef>

#include <glm/geometric.hpp>

namespace engine {

namespace {

float Distance(Vec2 point, Vec2 from, Vec2 to) {
    const Vec2 along = to - from, way = point - from;
    const float length = glm::length(along);
    // When both ends are the same there is no line to measure from, and the distance to that point
    // counts.
    return length > 0 ? std::abs(along.x * way.y - along.y * way.x) / length : glm::length(way);
}

// Adds what is kept of a path after its first point.
void AddRest(std::span<const Vec2> path, float tolerance, std::vector<Vec2>& kept) {
    size_t farthest = 0;
    float distance = tolerance;
    for (size_t i = 1; i + 1 < path.size(); i++) {
        const float its = Distance(path[i], path.front(), path.back());
        if (its > distance) farthest = i, distance = its;
    }
    if (farthest == 0) return kept.push_back(path.back());
    AddRest(path.first(farthest + 1), tolerance, kept);
    AddRest(path.subspan(farthest), tolerance, kept);
}

}  // namespace

std::vector<Vec2> Simplify(std::span<const Vec2> path, float tolerance) {
    if (path.size() < 3) return {path.begin(), path.end()};
    std::vector<Vec2> kept{path.front()};
    AddRest(path, tolerance, kept);
    return kept;
}

}  // namespace engine
