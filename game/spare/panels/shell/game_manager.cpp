/*
 * Registers both components under the names given here as strings.
 */
#include "game/spare/panels/shell/game_manager.h"

namespace game::Shell {

COMPONENT(GameManager, "GameManager");
COMPONENT(TarnGameLauncher, "Shell.TarnGameLauncher");

}  // namespace game::Shell
