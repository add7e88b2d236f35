#include "engine/base/math.h"

#include <glm/geometric.hpp>

namespace engine {

Affine Affine::Inverse() const {
    const float area = x.x * y.y - x.y * y.x;
    const float size = glm::dot(x, x) + glm::dot(y, y);

    // What is flat in one direction can still be undone in the other; sums of rounded numbers are never
    // exactly flat.
    constexpr float flat = 1e-6f;
    Affine back;
    if (std::abs(area) > flat * std::sqrt(glm::dot(x, x) * glm::dot(y, y))) {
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
