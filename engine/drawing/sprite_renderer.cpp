#include "engine/drawing/sprite_renderer.h"

#include "engine/scene/scene_object.h"

namespace engine {

COMPONENT(SpriteRenderer, "Engine.SpriteRenderer");

Rect SpriteRenderer::worldBounds() const {
    return sprite ? BoundsOf(CornersOf(sprite->place(), object().placement())) : Rect();
}

void SpriteRenderer::Draw(Painter& painter) {
    if (sprite && sprite->texture)
        painter.Quad(*sprite->texture, CornersOf(sprite->place(), object().placement()), sprite->uv(), color);
}

}  // namespace engine
