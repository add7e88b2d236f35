// Where downloaded bundles lie.
#pragma once

#include <string>
#include <vector>

namespace game::Shell {

struct GameResourceManager {
    // In the game's own folder.
    static std::string RES_ROOT();

    static std::string GetAssetBundlePath(const std::string& name, const std::string& appName);
    static bool CheckAssetBundleIsReady(const std::string& name);

    // No scene comes in bundles yet.
    static bool LoadScene(const std::string& /*name*/) { return false; }
    static bool CheckIsSceneReady(const std::string& /*name*/) { return false; }
    static std::vector<std::string> GetSceneAssetBundles(const std::string& /*name*/) { return {}; }
};

}  // namespace game::Shell
