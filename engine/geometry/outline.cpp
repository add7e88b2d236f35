/*
 * Keeps a shape as paths of points plus a reach around them, and answers questions by walking the
 * edges. AddPath collects points, Place then moves them into the world and works out the bounds,
 * and the questions rely on both having happened. They look at the bounds first where that can
 * settle the answer early.
 */
#include "engine/geometry/outline.h"

#include <algorithm>
#include <limits>

#include <glm/geometric.hpp>

namespace engine {

namespace {

// So far from an edge a point still lies on it: sums of rounded numbers never meet it exactly.
constexpr float edgeWidth = 1e-4f;

constexpr float infinity = std::numeric_limits<float>::infinity();

struct Edge {
    Vec2 a, b;

    Vec2 Closest(Vec2 point) const {
        // Here `length` is the squared length, which makes the quotient the part of the way from a
        // to b. Clamping it keeps the answer on the edge, and an edge without length answers a.
        const Vec2 along = b - a;
        const float length = glm::dot(along, along);
        return length > 0 ? a + along * std::clamp(glm::dot(point - a, along) / length, 0.0f, 1.0f) : a;
    }
    float Distance(Vec2 point) const { return glm::distance(point, Closest(point)); }

    float Distance(const Edge& other) const {
        // Only a true crossing counts here. Edges that merely touch, or lie along each other, have
        // a product of 0 and get their distance from the end points below.
        const bool cross = Side(other.a) * Side(other.b) < 0 && other.Side(a) * other.Side(b) < 0;
        if (cross) return 0;
        return std::min({Distance(other.a), Distance(other.b), other.Distance(a), other.Distance(b)});
    }

    // Greater than 0 to the left of it, seen from a to b.
    float Side(Vec2 point) const { return (b.x - a.x) * (point.y - a.y) - (b.y - a.y) * (point.x - a.x); }
};

}  // namespace

void Outline::AddPath(const std::vector<Vec2>& path) {
    points.insert(points.end(), path.begin(), path.end());
    ends.push_back(points.size());
}

void Outline::Place(const Affine& placement) {
    // Reach and points are overwritten, so a second call would place the shape twice.
    reach *= std::max(glm::length(placement.x), glm::length(placement.y));
    for (Vec2& point : points) point = placement.Apply(point);

    bounds = points.empty() ? Rect{placement.origin, placement.origin} : Rect{points[0], points[0]};
    for (const Vec2 point : points) bounds = bounds.With(point);
    bounds = {bounds.min - reach, bounds.max + reach};
}

template <class Visit>
bool Outline::AnyEdge(const Visit& visit) const {
    size_t begin = 0;
    for (size_t end : ends) {
        // The closing edge. A path of one point gets an edge from that point to itself, which is
        // how a circle has an edge at all; an empty path is skipped.
        if (closed && end > begin && visit(Edge{points[end - 1], points[begin]})) return true;
        for (size_t i = begin + 1; i < end; i++)
            if (visit(Edge{points[i - 1], points[i]})) return true;
        begin = end;
    }
    return false;
}

bool Outline::Encloses(Vec2 point) const {
    if (!closed) return false;
    // A line from the point to the right leaves the shape as often as it enters it, and once more.
    bool inside = false;
    AnyEdge([&](const Edge& edge) {
        const bool up = edge.b.y > edge.a.y;
        // An end exactly at the point's height counts as below, so a corner shared by two edges
        // isn't counted twice. For the point (0, 1) and the edge from (2, 0) to (2, 4), Side is 8
        // and the edge goes up: it lies to the right and flips the answer.
        if ((edge.a.y > point.y) != (edge.b.y > point.y) && (edge.Side(point) > 0) == up) inside = !inside;
        return false;
    });
    return inside;
}

bool Outline::Contains(Vec2 point) const {
    if (!Rect{bounds.min - edgeWidth, bounds.max + edgeWidth}.Contains(point)) return false;
    return Encloses(point) ||
           AnyEdge([&](const Edge& edge) { return edge.Distance(point) <= reach + edgeWidth; });
}

bool Outline::Overlaps(const Outline& other) const {
    if (!bounds.Overlaps(other.bounds)) return false;
    // Two circles are thus compared by their centres: with radii 2 and 3 they touch up to a
    // distance of 5.
    const float near = reach + other.reach;
    const bool touch = AnyEdge([&](const Edge& mine) {
        return other.AnyEdge([&](const Edge& its) { return mine.Distance(its) <= near; });
    });
    if (touch) return true;

    // No edge is near another, so each path lies wholly inside the other shape or wholly outside.
    const auto holds = [](const Outline& outer, const Outline& inner) {
        return std::ranges::any_of(
            inner.ends, [&](size_t end) { return end > 0 && outer.Encloses(inner.points[end - 1]); });
    };
    return holds(*this, other) || holds(other, *this);
}

Vec2 Outline::ClosestPoint(Vec2 point) const {
    if (Contains(point)) return point;
    Vec2 closest = bounds.center();
    float distance = infinity;
    AnyEdge([&](const Edge& edge) {
        const Vec2 candidate = edge.Closest(point);
        const float itsDistance = glm::distance(point, candidate);
        if (itsDistance < distance) {
            closest = candidate;
            distance = itsDistance;
        }
        return false;
    });
    // Goes from the path towards the point by the reach: with a reach of 2 and a distance of 5,
    // two fifths of the way. Without edges the distance stays infinite and the centre of the
    // bounds is the answer.
    return distance > 0 ? closest + (point - closest) * (reach / distance) : closest;
}

std::optional<float> Outline::DepthBelow(Vec2 point) const {
    if (point.x < bounds.min.x || point.x > bounds.max.x || point.y < bounds.min.y) return {};
    if (Contains(point)) return 0;
    float depth = infinity;
    AnyEdge([&](const Edge& edge) {
        const auto [left, right] = std::minmax(edge.a.x, edge.b.x);
        if (point.x < left - reach || point.x > right + reach) return false;
        float top = std::max(edge.a.y, edge.b.y);
        if (reach > 0) {
            const float aside = point.x - edge.a.x;
            // The top of a circle beside its middle: with a reach of 5 and 3 aside, it is 4 above
            // the centre.
            top += std::sqrt(std::max(reach * reach - aside * aside, 0.0f));
        } else if (left < right) {
            // The height of a slanted edge at this x. An upright one has no such single height and
            // keeps its upper end.
            top = edge.a.y + (edge.b.y - edge.a.y) * (point.x - edge.a.x) / (edge.b.x - edge.a.x);
        }
        if (top <= point.y) depth = std::min(depth, point.y - top);
        return false;
    });
    if (depth == infinity) return {};
    return depth;
}

}  // namespace engine
