/*
 * Registers the component that scales its object to match a reference canvas.
 */
#include "game/spare/panels/library/game_view_layer_scalar.h"

namespace game::PVLibraryTarnUGUI {

COMPONENT(GameViewLayerScalar, "PVLibraryTarnUGUI.GameViewLayerScalar");

}  // namespace game::PVLibraryTarnUGUI
