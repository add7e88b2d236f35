/*
 * Passes a click on to its listeners, unless a CanvasGroup forbids it.
 */
#include "engine/ui/button.h"

namespace engine {

COMPONENT(Button, "Engine.Button");

void Button::OnPointerClick(PointerEvent&) {
    if (answers()) onClick();
}

}  // namespace engine
