/*
 * Tints the graphic beside a control when it is pressed, provided that the groups above let it
 * answer.
 */
#include "engine/ui/control.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/graphic.h"

namespace engine {

bool Control::answers() const { return CanvasGroup::On(object()).interactable; }

void Control::OnPointerDown(PointerEvent&) {
    if (answers()) Tint(pressedTint);
}

void Control::Tint(Color tint) {
    if (auto* graphic = object().Get<Graphic>()) graphic->tint = tint;
}

}  // namespace engine
