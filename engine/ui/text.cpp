#include "engine/ui/text.h"

#include "engine/scene/scene_object.h"

namespace engine {

COMPONENT(Text, "Engine.Text");

void Text::Paint(Painter& painter, Color shown) {
    const Rect area = rect().rect();
    lines_.Set(text, font, wraps ? area.size().x / size : 0, lineSpacing);
    const Vec2 corner = area.min + (area.size() - lines_.size() * size) * alignment;
    lines_.Draw(painter, Affine{{size, 0}, {0, size}, corner}.Inside(object().placement()), alignment.x,
                shown);
}

}  // namespace engine
