// Shapes that only answer questions: nothing falls or bounces here.
#pragma once

#include <vector>

#include "engine/base/listed.h"
#include "engine/geometry/outline.h"
#include "engine/scene/component.h"

namespace engine {

// Stands, turns and grows with its object.
class Collider : public Component {
 public:
    // Where the shape's own origin lies on the object.
    Vec2 offset() const { return offset_; }
    void offset(Vec2 offset) { Change(offset_, offset); }

    FIELDS(offset)

    // The upright rectangle around it in the world. Disabled and inactive ones have it too.
    Rect bounds() const { return outline().bounds; }
    // The point of the shape that is nearest to this one: itself when it lies inside. Disabled and inactive
    // ones answer too.
    Vec2 ClosestPoint(Vec2 point) const { return outline().ClosestPoint(point); }
    // Does this point of the world lie inside, or on the edge? Never while it can't be hit.
    bool Contains(Vec2 point) const { return canBeHit() && outline().Contains(point); }

    // Keeps it from being hit for a while, whoever else enables and disables it.
    bool shielded = false;
    // Only one that runs can, and only while its object is not flat.
    bool canBeHit() const;

 protected:
    // Says what the shape looks like around its own origin.
    virtual void Trace(Outline& outline) const = 0;

    // Sets a part of what the shape is made of.
    template <class T>
    void Change(T& part, T value) {
        part = std::move(value);
        traced_ = false;
    }

 private:
    friend class Colliders;

    // Worked out anew only when the object has moved.
    const Outline& outline() const;

    Listed<Collider> listed_{this};
    Vec2 offset_{0, 0};
    mutable Outline outline_;
    mutable Affine placement_;
    mutable bool traced_ = false, flat_ = false;
};

class BoxCollider final : public Collider {
 public:
    // Its middle is the origin.
    Vec2 size() const { return size_; }
    void size(Vec2 size) { Change(size_, size); }

    MORE_FIELDS(Collider, size)

 private:
    void Trace(Outline& outline) const override;

    Vec2 size_{1, 1};
};

// It stays a circle: on an object that is stretched it is as large as the longer side asks.
class CircleCollider final : public Collider {
 public:
    float radius() const { return radius_; }
    void radius(float radius) { Change(radius_, radius); }

    MORE_FIELDS(Collider, radius)

 private:
    void Trace(Outline& outline) const override;

    float radius_ = 0.5f;
};

class PolygonCollider final : public Collider {
 public:
    using Path = std::vector<Vec2>;

    // Each is closed by itself. One inside another cuts a hole.
    const std::vector<Path>& paths() const { return paths_; }
    void paths(std::vector<Path> paths) { Change(paths_, std::move(paths)); }

    MORE_FIELDS(Collider, paths)

 private:
    void Trace(Outline& outline) const override;

    std::vector<Path> paths_;
};

// A line from point to point, without any width.
class LineCollider final : public Collider {
 public:
    const std::vector<Vec2>& points() const { return points_; }
    void points(std::vector<Vec2> points) { Change(points_, std::move(points)); }

    MORE_FIELDS(Collider, points)

 private:
    void Trace(Outline& outline) const override;

    std::vector<Vec2> points_;
};

}  // namespace engine
