// Four points that a picture is stretched between.
#pragma once

#include <array>

#include <glm/common.hpp>

#include "engine/base/math.h"

namespace engine {

// Always in this order: bottom left, top left, top right, bottom right.
using Corners = std::array<Vec2, 4>;

// Where a rectangle's corners are, when it stands there.
inline Corners CornersOf(const Rect& rect, const Affine& placement) {
    return {placement.Apply(rect.min), placement.Apply({rect.min.x, rect.max.y}), placement.Apply(rect.max),
            placement.Apply({rect.max.x, rect.min.y})};
}

// The upright rectangle around them.
inline Rect BoundsOf(const Corners& corners) {
    const auto& [a, b, c, d] = corners;
    return {glm::min(glm::min(a, b), glm::min(c, d)), glm::max(glm::max(a, b), glm::max(c, d))};
}

}  // namespace engine
