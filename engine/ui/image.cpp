#include "engine/ui/image.h"

#include "engine/drawing/painter.h"
#include "engine/scene/scene_object.h"

namespace engine {

COMPONENT(Image, "Engine.Image");

namespace {

// On a canvas, a unit is a pixel of the pictures that are drawn for it.
float PixelSize(const Sprite& sprite) { return pixelsPerUnit / sprite.pixelsPerUnit; }

}  // namespace

void Image::SizeToSprite() {
    if (sprite) SizeTo(sprite->fullSize * PixelSize(*sprite));
}

void Image::Paint(Painter& painter, Color shown) {
    if (!sprite) return painter.Quad(rect().corners(), shown);
    const SpriteShape shape{rect().rect(), PixelSize(*sprite), mode, fillFrom, fillAmount};
    shape.Draw(painter, *sprite, object().placement(), shown);
}

}  // namespace engine
