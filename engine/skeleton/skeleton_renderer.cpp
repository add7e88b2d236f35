/*
 * Draws a run of slots at the placement of its own object; a new first or last slot also calls
 * Forget.
 */
#include "engine/skeleton/skeleton_renderer.h"

#include <utility>

#include "engine/drawing/corners.h"
#include "engine/scene/scene_object.h"

namespace engine {

COMPONENT(SkeletonRenderer, "Engine.SkeletonRenderer");

void SkeletonRenderer::from(std::string slot) {
    from_ = std::move(slot);
    Forget();
}

void SkeletonRenderer::to(std::string slot) {
    to_ = std::move(slot);
    Forget();
}

// The corners are placed before the box is taken, so turning is accounted for.
Rect SkeletonRenderer::worldBounds() const { return BoundsOf(CornersOf(bounds(), object().placement())); }

void SkeletonRenderer::Draw(Painter& painter) {
    SkeletonPart::Draw(painter, object().placement(), color, [&](int part) { BeginPart(painter, part); });
}

}  // namespace engine
