// Shows a skeleton in the world.
#pragma once

#include <string>

#include "engine/drawing/renderer.h"
#include "engine/skeleton/skeleton_part.h"

namespace engine {

// Shows the SkeletonBody on its object, or the nearest above it. Several of them, on objects below the body,
// can each draw some of the slots, with an order of their own.
class SkeletonRenderer final : public Renderer, public SkeletonPart {
 public:
    SkeletonRenderer() : SkeletonPart(this) {}

    // The first and the last slot that it draws, with all between them. Left empty, it draws from the first
    // one on, or up to the last.
    const std::string& from() const { return from_; }
    void from(std::string slot);
    const std::string& to() const { return to_; }
    void to(std::string slot);

    MORE_FIELDS(Renderer, from, to)

    Rect worldBounds() const override;

 private:
    void Draw(Painter& painter) override;
};

}  // namespace engine
