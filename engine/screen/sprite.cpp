/*
 * Turns a sprite's texture into four corners in the world, from its size in pixels and the
 * object's placement; bounds and drawing both rest on these.
 */
#include "engine/screen/sprite.h"

#include <glm/common.hpp>

#include "engine/scene/scene_object.h"
#include "engine/screen/painter.h"

namespace engine {

COMPONENT(Sprite, "Engine.Sprite");

std::array<Vec2, 4> Sprite::Corners() const {
    // A texture of 200 by 100 gives a half of (1, 0.5). There must be a texture: both callers
    // check first.
    const Vec2 half = Vec2(texture->width(), texture->height()) / pixelsPerUnit / 2.0f;
    const Affine& placement = object().placement();
    return {placement.Apply(-half), placement.Apply({-half.x, half.y}), placement.Apply(half),
            placement.Apply({half.x, -half.y})};
}

Rect Sprite::worldBounds() const {
    if (!texture) return {};
    const std::array corners = Corners();
    Rect bounds{corners[0], corners[0]};
    for (Vec2 corner : corners) bounds = {glm::min(bounds.min, corner), glm::max(bounds.max, corner)};
    return bounds;
}

void Sprite::Draw(Painter& painter) const {
    if (texture) painter.Quad(*texture, Corners(), color);
}

}  // namespace engine
