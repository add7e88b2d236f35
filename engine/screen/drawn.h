// What can be seen of an object, whatever draws it.
#pragma once

#include "engine/base/math.h"

namespace engine {

// Filled in by components that draw something.
class Drawn {
 public:
    virtual ~Drawn() = default;

    // The upright rectangle that it covers in the world; empty when there is nothing to draw.
    virtual Rect worldBounds() const = 0;
};

}  // namespace engine
