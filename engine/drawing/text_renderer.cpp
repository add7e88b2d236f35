#include "engine/drawing/text_renderer.h"

#include "engine/drawing/painter.h"
#include "engine/scene/scene_object.h"

namespace engine {

COMPONENT(TextRenderer, "Engine.TextRenderer");

Affine TextRenderer::Place() const {
    lines_.Set(text, font, wrapWidth / size, lineSpacing);
    const float letter = size / pixelsPerUnit;
    return Affine{{letter, 0}, {0, letter}, -alignment * lines_.size() * letter}.Inside(object().placement());
}

Rect TextRenderer::worldBounds() const {
    const Affine place = Place();
    return BoundsOf(CornersOf({{0, 0}, lines_.size()}, place));
}

void TextRenderer::Draw(Painter& painter) {
    const Affine place = Place();
    lines_.Draw(painter, place, alignment.x, color);
}

}  // namespace engine
