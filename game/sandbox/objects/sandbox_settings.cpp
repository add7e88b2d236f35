#include "game/sandbox/objects/sandbox_settings.h"

#include <utility>

#include "game/frame/pages/pbase.h"
#include "game/sandbox/records/sandbox_object_manager.h"

namespace game {

using Sandbox::SandboxSettings;

SETTINGS(SandboxSettings);

bool SandboxSettings::isEditSandboxDataMode() {
    const auto settings = Resources::Load<SandboxSettings>("SandboxSettings");
    return settings && settings->editSandboxDataMode;
}

void PBase::InitEditSandboxDataMode() {
    if (!SandboxSettings::isEditSandboxDataMode() || std::exchange(_isInitedEditSandboxDataMode, true))
        return;
    Sandbox::SandboxObjectManager::ResetAllData();
}

void PBase::LeaveLowMemoryMode() { SandboxSettings::isLowMemoryMode = false; }

}  // namespace game
