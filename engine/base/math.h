// Points, colours, rectangles and placements. y points up, angles are degrees counter-clockwise.
#pragma once

#include <algorithm>
#include <cmath>

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;

// Picture pixels that make one world unit.
inline constexpr float pixelsPerUnit = 100;

// A colour as it is painted: never converted, so that painted colours can be compared.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
};

// A colour on the way from one to another: exactly the first at 0, and the second at 1.
inline Color Mix(const Color& from, const Color& to, float part) {
    return {std::lerp(from.r, to.r, part), std::lerp(from.g, to.g, part), std::lerp(from.b, to.b, part),
            std::lerp(from.a, to.a, part)};
}

// Each part multiplied: how a tint changes what it lies on.
inline Color operator*(const Color& a, const Color& b) {
    return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a};
}

// A rectangle whose sides are parallel to the axes.
struct Rect {
    Vec2 min{0, 0}, max{0, 0};

    Vec2 size() const { return max - min; }
    Vec2 center() const { return (min + max) * 0.5f; }
    bool Contains(Vec2 p) const { return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y; }
    bool Overlaps(const Rect& o) const {
        return min.x <= o.max.x && o.min.x <= max.x && min.y <= o.max.y && o.min.y <= max.y;
    }
    // The smallest one that holds this and the other, or the point.
    Rect With(const Rect& o) const {
        return {{std::min(min.x, o.min.x), std::min(min.y, o.min.y)},
                {std::max(max.x, o.max.x), std::max(max.y, o.max.y)}};
    }
    Rect With(Vec2 p) const { return With(Rect{p, p}); }
    bool operator==(const Rect&) const = default;
};

// The same angle between -180 (exclusive) and 180.
inline float WrapAngle(float degrees) {
    float wrapped = std::remainder(degrees, 360.0f);
    return wrapped == -180.0f ? 180.0f : wrapped;
}

// Where a thing's own coordinates lie in the coordinates around it: x and y are where its axes point.
struct Affine {
    Vec2 x{1, 0}, y{0, 1}, origin{0, 0};

    // A point given in the thing's own coordinates, seen from outside.
    Vec2 Apply(Vec2 p) const { return x * p.x + y * p.y + origin; }
    // The same for a direction, which has no place.
    Vec2 ApplyDirection(Vec2 d) const { return x * d.x + y * d.y; }
    // This placement, seen from where `outer` stands.
    Affine Inside(const Affine& outer) const {
        return {outer.ApplyDirection(x), outer.ApplyDirection(y), outer.Apply(origin)};
    }
    // Is it scaled to a line or a point, which covers nothing?
    bool flat() const;
    // The way back. A flat thing (scaled to 0) has none: what it would need is 0 then, never infinite.
    Affine Inverse() const;
};

}  // namespace engine
