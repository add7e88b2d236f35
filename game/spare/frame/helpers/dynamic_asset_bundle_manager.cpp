/*
 * Keeps loaded bundles in one static dictionary, under the path they were loaded from or the key
 * they were added with. A request for an asset goes through LoadAssetBundle, which reads the file
 * only when the key is not there yet, and then through Find, which picks the matching path in the
 * bundle. A second static set holds the keys that survive UnloadAllAssetBundle.
 */
#include "game/spare/frame/helpers/dynamic_asset_bundle_manager.h"

#include <filesystem>
#include <optional>
#include <utility>

#include "engine/base/log.h"
#include "engine/base/utf8.h"
#include "game/bridge/writable_files.h"

namespace game {

using PAVEN::WritableFiles;

COMPONENT(DynamicAssetBundleManager, "DynamicAssetBundleManager");

static std::string WithoutEnding(const std::string& path) {
    return std::filesystem::path(path).replace_extension().string();
}

Ref<Bundle> DynamicAssetBundleManager::GetAssetBundle(const std::string& key) const {
    const auto found = assetBundleDic.find(key);
    return found == assetBundleDic.end() ? nullptr : found->second;
}

void DynamicAssetBundleManager::AddAssetBundle(const std::string& key, Ref<Bundle> ab, bool isNeedUnload) {
    // When the key is taken, the new bundle is dropped before its isNeedUnload is looked at, so
    // the first call also decides whether the key stays.
    if (!ab || !assetBundleDic.emplace(key, ab).second) return;
    if (!isNeedUnload) unNeedUnloadKey.insert(key);
}

void DynamicAssetBundleManager::UnloadAssetBundleByKey(const std::string& key, bool /*unloadAsset*/) {
    // This takes the entry out whatever unNeedUnloadKey says; only UnloadAllAssetBundle spares
    // those keys.
    const auto bundle = assetBundleDic.extract(key);
    if (!bundle) return LogWarning("释放ab失败 {} AssetBundle 没加载", key);
    Log("[AssetBundleManager] 释放ab {} ", key);
    if (bundle.mapped()) bundle.mapped()->Unload(true);
}

void DynamicAssetBundleManager::UnloadAllAssetBundle() {
    std::erase_if(assetBundleDic, [](const auto& entry) {
        const auto& [key, bundle] = entry;
        if (unNeedUnloadKey.contains(key)) return false;
        if (bundle) bundle->Unload(true);
        return true;
    });
}

Ref<Bundle> DynamicAssetBundleManager::LoadAssetBundle(const std::string& path) {
    if (!IsExist(path) && WritableFiles::IsPathExist(path))
        if (std::optional<std::string> bytes = WritableFiles::ReadFile(path))
            AddAssetBundle(path, Bundle::LoadBytes(std::move(*bytes), path), true);
    return GetAssetBundle(path);
}

std::string DynamicAssetBundleManager::Find(const std::vector<std::string>& paths,
                                            std::string_view assetName) {
    // The "/" in front makes a match begin at a whole part of the path: "Icon.png" finds
    // "art/icon.png" but not "art/bigicon.png".
    const std::string name = "/" + Lower(assetName), stem = WithoutEnding(name);
    for (const std::string& path : paths)
        if (Lower("/" + path).ends_with(name)) return path;
    // Endings are ignored only after no path has matched in full. With "a/icon.webp" and
    // "b/icon.png" in the bundle, "icon.png" therefore gives the second, though the first comes
    // earlier.
    for (const std::string& path : paths)
        if (Lower("/" + WithoutEnding(path)).ends_with(stem)) return path;
    return "";
}

}  // namespace game
