/*
 * Registers the component under the name by which it is known.
 */
#include "game/props/bedroom/custom_action_drag_and_change_sprite.h"

namespace game::Sandbox {

COMPONENT(CustomActionDragAndChangeSprite, "CustomActionDragAndChangeSprite");

}  // namespace game::Sandbox
