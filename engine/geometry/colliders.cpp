/*
 * Answers questions about place by asking the world outline of each listed collider that can be
 * hit. Boxes and level lines are made into outlines too, so one private overlap test serves them
 * all.
 */
#include "engine/geometry/colliders.h"

namespace engine {

template <class Visit>
void Colliders::ForEach(const Visit& visit) {
    for (Collider* collider : Listed<Collider>::all())
        if (collider->canBeHit()) visit(*collider, collider->outline());
}

std::vector<Collider*> Colliders::At(Vec2 point) {
    std::vector<Collider*> found;
    ForEach([&](Collider& collider, const Outline& shape) {
        if (shape.Contains(point) && !collider.leaving()) found.push_back(&collider);
    });
    return found;
}

std::vector<Collider*> Colliders::Overlapping(const Outline& outline, const Collider* except) {
    std::vector<Collider*> found;
    ForEach([&](Collider& collider, const Outline& shape) {
        if (&collider != except && shape.Overlaps(outline) && !collider.leaving()) found.push_back(&collider);
    });
    return found;
}

std::vector<Collider*> Colliders::Overlapping(const Rect& box) {
    Outline outline;
    outline.AddPath({box.min, {box.min.x, box.max.y}, box.max, {box.max.x, box.min.y}});
    // Still needed for points that are in the world already: it works out the bounds, which
    // Overlaps compares first.
    outline.Place({});
    return Overlapping(outline, nullptr);
}

std::vector<Collider*> Colliders::Overlapping(const Collider& collider) {
    if (!collider.canBeHit()) return {};
    return Overlapping(collider.outline(), &collider);
}

std::vector<Collider*> Colliders::OnLine(float y, float fromX, float toX) {
    Outline line;
    line.AddPath({{fromX, y}, {toX, y}});
    // Closed, it would have the same edge twice, there and back.
    line.closed = false;
    line.Place({});
    return Overlapping(line, nullptr);
}

std::vector<Colliders::Hit> Colliders::Below(Vec2 start) {
    std::vector<Hit> hits;
    ForEach([&](Collider& collider, const Outline& shape) {
        const std::optional<float> depth = shape.DepthBelow(start);
        // Y grows upwards: from (3, 10) with a depth of 4 the hit is at (3, 6).
        if (depth && !collider.leaving()) hits.push_back({&collider, start - Vec2(0, *depth), *depth});
    });
    return hits;
}

}  // namespace engine
