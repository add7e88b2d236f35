/*
 * Passes drags on to a ScrollView; dragEnabled_, set anew at each begin, cuts off the moves in
 * between.
 */
#include "game/foundation/drag_scroll_rect.h"

namespace game {

COMPONENT(DragScrollRect, "DragScrollRect");

void DragScrollRect::OnCreate() {
    if (!scrollRect) scrollRect = object().GetAbove<ScrollView>();
}

void DragScrollRect::OnBeginDrag(PointerEvent& event) {
    dragEnabled_ = true;
    if (scrollRect) scrollRect->OnBeginDrag(event);
}

void DragScrollRect::OnDrag(PointerEvent& event) {
    if (!scrollRect || !dragEnabled_) return;
    dragEnabled_ = scrollRect->running() && running();
    if (dragEnabled_) scrollRect->OnDrag(event);
}

void DragScrollRect::OnEndDrag(PointerEvent& event) {
    // Passed on even when the drag was cut off, so that a begin gets its end.
    if (scrollRect) scrollRect->OnEndDrag(event);
}

}  // namespace game
