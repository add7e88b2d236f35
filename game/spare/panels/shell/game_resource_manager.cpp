/*
 * Builds bundle paths from root, app name and bundle name, and looks on the disk for them.
 */
#include "game/spare/panels/shell/game_resource_manager.h"

#include <filesystem>

#include "game/data/file_helper.h"

namespace game::Shell {

std::string GameResourceManager::RES_ROOT() { return Platform::PERSISTENT_DATA_PATH() + "/AssetBundle/"; }

std::string GameResourceManager::GetAssetBundlePath(const std::string& name, const std::string& appName) {
    return RES_ROOT() + appName + "/" + name;
}

bool GameResourceManager::CheckAssetBundleIsReady(const std::string& name) {
    // A folder of that name doesn't count. The empty app name leaves two slashes in a row.
    return std::filesystem::is_regular_file(GetAssetBundlePath(name, ""));
}

}  // namespace game::Shell
