// Shows a skeleton on a canvas, as large as its pictures are drawn. It moves with its rectangle, but does not
// grow with it.
#pragma once

#include "engine/skeleton/skeleton_part.h"
#include "engine/ui/graphic.h"

namespace engine {

// Shows the SkeletonBody on its object.
class SkeletonImage final : public Graphic, public SkeletonPart {
 public:
    SkeletonImage() : SkeletonPart(this) {}

 private:
    void Paint(Painter& painter, Color color) override;
};

}  // namespace engine
