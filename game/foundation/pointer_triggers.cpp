/*
 * Registers the triggers as components, each under its own type name, for use on scene objects.
 */
#include "game/foundation/pointer_triggers.h"

namespace game {

COMPONENT(BeginDragTrigger, "BeginDragTrigger");
COMPONENT(DragTrigger, "DragTrigger");
COMPONENT(EndDragTrigger, "EndDragTrigger");
COMPONENT(PointerUpTrigger, "PointerUpTrigger");
COMPONENT(PointerClickTrigger, "PointerClickTrigger");

}  // namespace game
