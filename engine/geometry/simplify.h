// Paths with fewer points.
#pragma once

#include <span>
#include <vector>

#include "engine/base/math.h"

namespace engine {

// Leaves out points, but none that lies farther than the tolerance from what is left. The first and the last
// one stay. (The algorithm of Ramer, Douglas and Peucker.)
std::vector<Vec2> Simplify(std::span<const Vec2> path, float tolerance);

}  // namespace engine
