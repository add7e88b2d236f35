/*
 * Decides whether an element is drawn and whether a finger touches it. Both depend on the canvas
 * above, the CanvasGroups and the RectMasks around the object, but an element without a canvas is
 * still drawn, while it can't be touched. Draw settles colour and clipping and leaves the picture
 * itself to Paint.
 */
#include "engine/ui/graphic.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/painter.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/rect_mask.h"

namespace engine {

namespace {

// Ends with the drawing, however that ends.
class Clipping {
 public:
    Clipping(Painter& painter, const std::optional<Rect>& world) : painter_(painter) { painter.Clip(world); }
    // Takes the clip away altogether instead of bringing back an earlier one, so one of these must
    // not stand inside another.
    ~Clipping() { painter_.Clip({}); }
    Clipping(const Clipping&) = delete;
    Clipping& operator=(const Clipping&) = delete;

 private:
    Painter& painter_;
};

}  // namespace

const Camera* Graphic::camera() const {
    const auto* canvas = object().GetAbove<Canvas>();
    return canvas ? canvas->eye() : nullptr;
}

bool Graphic::TouchedAt(Vec2 point) const {
    if (!touchable || !rect().Contains(point)) return false;
    const auto* canvas = object().GetAbove<Canvas>();
    if (!canvas || !canvas->touchable || !canvas->on() || !canvas->ShownBy(canvas->eye())) return false;
    if (canvas->eye() && !canvas->eye()->Sees(object())) return false;
    if (!CanvasGroup::On(object()).blocksTouches) return false;
    const std::optional<Rect> left = RectMask::Around(object());
    return !left || left->Contains(point);
}

void Graphic::SizeTo(Vec2 picture) {
    rect().anchorMax(rect().anchorMin());
    rect().size(picture);
}

void Graphic::Draw(Painter& painter) {
    const auto* canvas = object().GetAbove<Canvas>();
    if (canvas && !canvas->on()) return;
    // A colour with alpha 0.8, a tint with 1 and groups that come to 0.5 are painted with 0.4.
    const Color shown = color * tint * Color{1, 1, 1, CanvasGroup::On(object()).alpha};
    if (shown.a <= 0) return;
    const Clipping clipping(painter, RectMask::Around(object()));
    Paint(painter, shown);
}

}  // namespace engine
