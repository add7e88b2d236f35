// What needs no drawing and no work while nobody can see it.
#pragma once

#include "engine/base/math.h"

namespace game::Sandbox {

class IRendererClipper {
 public:
    virtual ~IRendererClipper() = default;
    // What it covers in the world.
    virtual engine::Rect GetRendererRect() const = 0;
    // It came into view, or left it.
    virtual void Cull(const engine::Rect& clipRect, bool valid) = 0;
};

}  // namespace game::Sandbox
