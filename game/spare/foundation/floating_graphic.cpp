/*
 * Moves an element with the finger and then sets it on an edge of its parent. AdhereEdge picks the
 * edge and the event that belongs to it, and Jump carries both over to the next frame.
 */
#include "game/spare/foundation/floating_graphic.h"

#include <cmath>

#include "engine/ui/canvas.h"

namespace game::PAVEN::MODULE {

COMPONENT(FloatingGraphic, "PAVEN.MODULE.FloatingGraphic");

void FloatingGraphic::OnDrag(PointerEvent& event) {
    UiRect& rect = UiRect::Of(object());
    // Movement is divided by the canvas scale: at scale 2, a movement of 10 shifts the position by
    // 5.
    if (const auto* canvas = object().GetAbove<Canvas>())
        rect.position(rect.position() + event.movement / canvas->scale());
}

void FloatingGraphic::AdhereEdge() {
    const SceneObject* parent = object().parent();
    const auto* around = parent ? parent->Get<UiRect>() : nullptr;
    if (!around) return;
    const Vec2 half = around->size() / 2.0f, at = UiRect::Of(object()).position();
    const bool isLeft = at.x <= 0, isLow = at.y <= 0;
    // The element's own size does not count here, so offset has to allow for it.
    const float side = isLeft ? -half.x + offset.x : half.x + offset.z,
                end = isLow ? -half.y + offset.w : half.y + offset.y;
    // In a parent of 200 by 100 without offset, (60, 30) is 40 from the right and 20 from the top,
    // so it goes to (60, 50). A tie goes to the side.
    if (std::abs(side - at.x) <= std::abs(end - at.y)) {
        Start(Jump({side, at.y}, isLeft ? &FloatingGraphic::OnAdhereLeft : &FloatingGraphic::OnAdhereRight));
    } else {
        Start(Jump({at.x, end}, isLow ? &FloatingGraphic::OnAdhereDown : &FloatingGraphic::OnAdhereUp));
    }
}

// The target is taken by value, since the caller's temporary is gone when the routine goes on.
Routine FloatingGraphic::Jump(Vec2 target, Edge edge) {
    co_await NextFrame();
    UiRect& rect = UiRect::Of(object());
    rect.position(target);
    (this->*edge)(rect);
}

}  // namespace game::PAVEN::MODULE
