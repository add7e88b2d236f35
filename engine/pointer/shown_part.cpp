#include "engine/pointer/shown_part.h"

#include <glm/geometric.hpp>

#include "engine/drawing/corners.h"

namespace engine {

COMPONENT(ShownPart, "Engine.ShownPart");

Rect ShownPart::bounds() const { return BoundsOf(CornersOf(area, object().placement())); }

float ShownPart::DistanceTo(Vec2 point) const {
    const Vec2 here = object().ToLocal(point);
    if (area.Contains(here)) return 0;
    return glm::distance(point, object().ToWorld(glm::clamp(here, area.min, area.max)));
}

}  // namespace engine
