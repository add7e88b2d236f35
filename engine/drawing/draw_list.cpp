#include "engine/drawing/draw_list.h"

#include <glm/common.hpp>

namespace engine {

Rect DrawList::Style::PixelsOf(const Rect& world, Vec2 target) const {
    const auto toPixel = [&](Vec2 place) {
        return glm::round(glm::clamp((place - view.min) / view.size(), 0.0f, 1.0f) * target);
    };
    return {toPixel(world.min), toPixel(world.max)};
}

Rect DrawList::Touched(size_t batch, size_t fromIndex, size_t toIndex, Vec2 target) const {
    const Style& style = styles[batches[batch].style];
    Rect world{Corner(fromIndex).position, Corner(fromIndex).position};
    for (size_t i = fromIndex + 1; i < toIndex; i++) world = world.With(Corner(i).position);
    // With a pixel around it, whatever is rounded how.
    const Vec2 pixel = style.view.size() / target;
    return style.PixelsOf({world.min - pixel, world.max + pixel}, target);
}

}  // namespace engine
