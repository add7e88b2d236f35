/*
 * Stores a toggle's state, tells its listeners and then shows the matching sprite.
 */
#include "game/spare/panels/library/toggle_image.h"

namespace game::PVLibraryTarnUGUI {

COMPONENT(ToggleImage, "PVLibraryTarnUGUI.ToggleImage");

void ToggleImage::IsOn(bool on) {
    // Set first, so that listeners asking IsOn get the new state.
    isOn_ = on;
    OnValueChanged(on);
    ShowState();
}

}  // namespace game::PVLibraryTarnUGUI
