#include "game/sandbox/objects/sandbox_settings.h"

#include "game/frame/pages/pbase.h"
#include "game/sandbox/records/sandbox_object_manager.h"

namespace game {

using Sandbox::SandboxSettings;

SETTINGS(SandboxSettings);

bool SandboxSettings::isEditSandboxDataMode() {
    const auto settings = Resources::Load<SandboxSettings>("SandboxSettings");
    return settings && settings->editSandboxDataMode;
}

// Pages lie below the sandbox, so it tells them what they need of it.
[[maybe_unused]] static const bool toldPages = [] {
    PBase::leaveLowMemoryMode = [] { SandboxSettings::isLowMemoryMode = false; };
    PBase::resetEditedWorld = [] {
        const bool isEdited = SandboxSettings::isEditSandboxDataMode();
        if (isEdited) Sandbox::SandboxObjectManager::ResetAllData();
        return isEdited;
    };
    return true;
}();

}  // namespace game
