// The shape of what a sprite shows, as colliders want it: collider->paths(OutlineOf(*sprite)).
#pragma once

#include <vector>

#include "engine/base/math.h"

namespace engine {

class Sprite;

// The closed paths around what is seen, if only glass, and around the holes in it, on an object that stands
// at 0 0. A sprite is looked at only once: later changes of its picture don't count.
const std::vector<std::vector<Vec2>>& OutlineOf(const Sprite& sprite);

}  // namespace engine
