/*
 * Switches the sparkles at each tap on the slot, taking their present state from particleGO
 * itself.
 */
#include "game/props/magic_room/magic_hat_custom_action.h"

namespace game::Sandbox {

COMPONENT(MagicHatCustomAction, "MagicHatCustomAction");

void MagicHatCustomAction::OnFirstFrame() {
    main->onClick().Add(this, [this] { particleGO->active(!particleGO->active()); });
}

}  // namespace game::Sandbox
