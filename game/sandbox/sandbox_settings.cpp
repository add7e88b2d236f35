/*
 * Tells whether the mode for editing sandbox data is on; without loadable settings it is off.
 */
#include "game/sandbox/sandbox_settings.h"

namespace game::Sandbox {

SETTINGS(SandboxSettings);

bool SandboxSettings::isEditSandboxDataMode() {
    const auto settings = Resources::Load<SandboxSettings>("SandboxSettings");
    return settings && settings->editSandboxDataMode;
}

}  // namespace game::Sandbox
