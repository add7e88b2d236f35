#include "engine/drawing/sprite_renderer.h"

#include "engine/drawing/painter.h"
#include "engine/scene/scene_object.h"

namespace engine {

COMPONENT(SpriteRenderer, "Engine.SpriteRenderer");

Vec2 SpriteRenderer::size() const {
    if (size_) return *size_;
    return sprite ? sprite->fullSize / sprite->pixelsPerUnit : Vec2(0);
}

Rect SpriteRenderer::area() const { return {-sprite->pivot * size(), (1.0f - sprite->pivot) * size()}; }

Rect SpriteRenderer::worldBounds() const {
    if (!sprite) return {};
    const bool isPlain = mode == SpriteMode::Plain && !size_;
    return BoundsOf(CornersOf(isPlain ? sprite->place() : area(), object().placement()));
}

void SpriteRenderer::Draw(Painter& painter) {
    const Sprite* shown = sprite.get();
    const Texture* texture = shown ? shown->texture.get() : nullptr;
    if (!texture) return;
    const Affine& placement = object().placement();
    if (mode == SpriteMode::Plain && !size_) {
        painter.Quad(*texture, CornersOf(shown->place(), placement), shown->uv(), color);
    } else {
        const SpriteShape shape{area(), 1 / shown->pixelsPerUnit, mode, fillFrom, fillAmount};
        shape.Draw(painter, *shown, placement, color);
    }
}

}  // namespace engine
