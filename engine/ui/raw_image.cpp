#include "engine/ui/raw_image.h"

#include "engine/drawing/painter.h"

namespace engine {

COMPONENT(RawImage, "Engine.RawImage");

void RawImage::SizeToTexture() {
    if (texture) SizeTo(texture->size());
}

void RawImage::Paint(Painter& painter, Color shown) {
    if (!texture) return painter.Quad(rect().corners(), shown);
    painter.Quad(*texture, rect().corners(), {{0, 0}, {1, 1}}, shown);
}

}  // namespace engine
