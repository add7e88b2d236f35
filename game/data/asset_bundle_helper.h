// Keeps the bundles that are loaded, and loads others from the game's folder.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/storage/bundle.h"
#include "game/data/resources_manifest.h"

namespace game::PVLibraryTarnAssetBundle {

class AssetBundleHelper {
 public:
    using InfoPtr = ResourcesManifest::InfoPtr;

    // Null when there is no such file. A damaged one is logged, and null as well.
    static Ref<Bundle> CreateFromFile(const InfoPtr& assetBundleInfo, const std::string& file);
    // The loaded one, if there is one; else the bytes are a bundle's file, and checked like it.
    static Ref<Bundle> CreateFromMemory(const InfoPtr& assetBundleInfo, std::string bytes);
    static Ref<Bundle> CreateFromMemory(std::string_view assetBundleName, std::string bytes, uint32_t crc);

    static void CacheAssetBundle(const Ref<Bundle>& ab, const std::string& assetBundleName);
    // A loaded bundle; with an asset's name, any that holds the asset will do when this one is not loaded.
    static Ref<Bundle> GetCachedAssetBundle(const InfoPtr& assetBundleInfo, std::string_view assetName = {});
    // The same, but what is not loaded is loaded now from the game's folder. A file that is missing or
    // damaged there is taken from the package again.
    static Ref<Bundle> LoadAssetBundle(const InfoPtr& assetBundleInfo, std::string_view assetName = {});
    static Ref<Bundle> GetFromCacheOrFromFile(const InfoPtr& assetBundleInfo) {
        return LoadAssetBundle(assetBundleInfo);
    }

    // Unloads a bundle, with all that came out of it or without.
    static void DisposeAssetBundle(const InfoPtr& assetBundleInfo, bool unloadAllAssets);
    static void DisposeAssetBundle(const Ref<Bundle>& assetBundle, bool unloadAllAssets);
    static void UnloadAllAssetBundles();
};

}  // namespace game::PVLibraryTarnAssetBundle
