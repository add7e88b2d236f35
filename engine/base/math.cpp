#include "engine/base/math.h"

#include <glm/geometric.hpp>

namespace engine {

namespace {

float AreaOf(const Affine& placement) {
    return placement.x.x * placement.y.y - placement.x.y * placement.y.x;
}

}  // namespace

bool Affine::flat() const {
    // What is thinner than this part of its length is flat: sums of rounded numbers are never exactly so.
    constexpr float flatness = 1e-6f;
    return std::abs(AreaOf(*this)) <= flatness * glm::length(x) * glm::length(y);
}

Affine Affine::Inverse() const {
    const float area = AreaOf(*this);
    const float size = glm::dot(x, x) + glm::dot(y, y);

    // What is flat in one direction can still be undone in the other.
    Affine back;
    if (!flat()) {
        back.x = Vec2(y.y, -x.y) / area;
        back.y = Vec2(-y.x, x.x) / area;
    } else if (size > 0) {
        back.x = Vec2(x.x, y.x) / size;
        back.y = Vec2(x.y, y.y) / size;
    } else {
        back.x = back.y = Vec2(0);
    }
    back.origin = -back.ApplyDirection(origin);
    return back;
}

}  // namespace engine
