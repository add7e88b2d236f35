#include "engine/ui/graphic.h"

#include "engine/drawing/painter.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/rect_mask.h"

namespace engine {

const Camera* Graphic::camera() const {
    const auto* canvas = object().GetAbove<Canvas>();
    return canvas ? canvas->eye() : nullptr;
}

bool Graphic::TouchedAt(Vec2 point) const {
    if (!touchable || !rect().Contains(point)) return false;
    const auto* canvas = object().GetAbove<Canvas>();
    if (!canvas || !canvas->touchable || !CanvasGroup::On(object()).blocksTouches) return false;
    const std::optional<Rect> left = RectMask::Around(object());
    return !left || left->Contains(point);
}

void Graphic::SizeTo(Vec2 picture) {
    rect().anchorMax(rect().anchorMin());
    rect().size(picture);
}

void Graphic::Draw(Painter& painter) {
    const Color shown{color.r * tint.r, color.g * tint.g, color.b * tint.b,
                      color.a * tint.a * CanvasGroup::On(object()).alpha};
    if (shown.a <= 0) return;
    painter.Clip(RectMask::Around(object()));
    Paint(painter, shown);
    painter.Clip({});
}

}  // namespace engine
