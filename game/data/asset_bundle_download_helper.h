// Makes bundles available: from memory, from the game's folder, or else by a download with two more tries.
// Each routine calls back what it is given; all may be left out.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/storage/bundle.h"
#include "game/data/resources_manifest.h"

namespace game::PVLibraryTarnAssetBundle {

class AssetBundleDownloadHelper {
 public:
    using InfoPtr = ResourcesManifest::InfoPtr;
    using InfoList = ResourcesManifest::InfoList;
    using OnBundle = std::function<void(Ref<Bundle>)>;
    using OnBundles = std::function<void(std::vector<Ref<Bundle>>)>;
    using OnError = std::function<void(std::string why)>;
    // From 0 to 1.
    using OnProgress = std::function<void(float progress)>;
    using OnInfoProgress = std::function<void(InfoPtr, float progress)>;

    static Routine PreloadAssetBundleCoroutine(InfoPtr assetBundleInfo, std::string pathOrUrl,
                                               OnBundle onSucceed, OnInfoProgress progressAction,
                                               OnError onError, int retry);
    // First what the bundle needs, and then itself; of a variant, the one that is switched on.
    static Routine PreloadAssetBundleWithDependenciesCoroutine(InfoPtr assetBundleInfo,
                                                               OnBundle onFinished = {}, OnError reject = {},
                                                               OnProgress progress = {});
    // Ends with the first failure. A variant that is switched off counts as null. With isPreload, the bundles
    // are not kept in memory, and none is answered.
    static Routine PreloadGivenAssetBundlesCoroutine(InfoList assetbundles,
                                                     OnProgress loadProgressAction = {},
                                                     OnBundles onFinished = {}, OnError reject = {},
                                                     bool isPreload = false);
    // Goes on after a failure; finishes when all have come.
    static Routine PreloadGivenAssetBundlesWithDependencies(std::vector<std::string> assetBundleNames,
                                                            OnBundles onFinish = {}, OnError onError = {});
    static void StartPreloadGivenAssetBundlesWithDependencies(std::vector<std::string> assetBundleNames,
                                                              OnBundles onFinish = {}, OnError onError = {},
                                                              bool isPreload = false);
    // All that a scene needs. One that no bundle holds needs nothing.
    static Routine PreloadSceneAssetBundles(std::string sceneName, OnProgress loadProgressAction = {},
                                            std::function<void()> onFinish = {},
                                            std::vector<std::string> extraDependencies = {},
                                            OnError reject = {});
};

}  // namespace game::PVLibraryTarnAssetBundle
