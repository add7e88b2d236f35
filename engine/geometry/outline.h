// A shape as it stands in the world, and the questions that can be asked about it.
#pragma once

#include <cstddef>
#include <optional>
#include <vector>

#include "engine/base/math.h"

namespace engine {

struct Outline {
    // The points of all its paths, one path after the other, and where each of them ends.
    std::vector<Vec2> points;
    std::vector<size_t> ends;
    // Do the paths lead back to their begin, and enclose something? Where two of them enclose the same, there
    // is a hole.
    bool closed = true;
    // The shape goes as far around its paths.
    float reach = 0;
    // The upright rectangle around it.
    Rect bounds;

    void AddPath(const std::vector<Vec2>& path);
    // Puts it where the placement says.
    void Place(const Affine& placement);

    // Edges belong to the shape.
    bool Contains(Vec2 point) const;
    bool Overlaps(const Outline& other) const;
    // The point itself when the shape contains it.
    Vec2 ClosestPoint(Vec2 point) const;
    // How far the shape lies straight below a point: 0 when it contains it, nothing when it is elsewhere.
    std::optional<float> DepthBelow(Vec2 point) const;

 private:
    // Shows each edge until `visit` says that it is enough.
    template <class Visit>
    bool AnyEdge(const Visit& visit) const;
    // Is the point inside the paths?
    bool Encloses(Vec2 point) const;
};

}  // namespace engine
