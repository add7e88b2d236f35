/*
 * Turns each collider's own measures into an outline in world coordinates and keeps the result.
 * When a measure or the object's placement has changed, outline() lets the subclass trace around
 * its own origin, adds the offset and only then applies the placement, so the offset turns and
 * grows with the object.
 */
#include "engine/geometry/collider.h"

#include "engine/scene/scene_object.h"

namespace engine {

COMPONENT(BoxCollider, "Engine.BoxCollider");
COMPONENT(CircleCollider, "Engine.CircleCollider");
COMPONENT(PolygonCollider, "Engine.PolygonCollider");
COMPONENT(LineCollider, "Engine.LineCollider");

namespace {

bool Same(const Affine& a, const Affine& b) { return a.x == b.x && a.y == b.y && a.origin == b.origin; }

}  // namespace

const Outline& Collider::outline() const {
    const Affine& placement = object().placement();
    if (traced_ && Same(placement, placement_)) return outline_;

    outline_.points.clear();
    outline_.ends.clear();
    outline_.reach = 0;
    Trace(outline_);
    for (Vec2& point : outline_.points) point += offset_;
    outline_.Place(placement);
    placement_ = placement;
    flat_ = placement.flat();
    traced_ = true;
    return outline_;
}

bool Collider::canBeHit() const {
    if (!running() || shielded) return false;
    // Called for its side effect: flat_ is up to date only after it.
    outline();
    return !flat_;
}

void BoxCollider::Trace(Outline& outline) const {
    const Vec2 half = size_ * 0.5f;
    outline.AddPath({-half, {-half.x, half.y}, half, {half.x, -half.y}});
}

void CircleCollider::Trace(Outline& outline) const {
    // One point is the whole path; the radius goes into reach, which Place scales.
    outline.AddPath({{0, 0}});
    outline.reach = radius_;
}

void PolygonCollider::Trace(Outline& outline) const {
    for (const Path& path : paths_) outline.AddPath(path);
}

void LineCollider::Trace(Outline& outline) const {
    outline.AddPath(points_);
    outline.closed = false;
}

}  // namespace engine
