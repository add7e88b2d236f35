// Owns all that has to do with bundles: brings them from the package to the game's folder when the game
// starts, loads assets out of them, and fetches what is missing.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <typeindex>
#include <utility>
#include <vector>

#include "engine/base/promise.h"
#include "engine/storage/bundle.h"
#include "game/data/asset_bundle_delegates.h"
#include "game/data/logger.h"
#include "game/data/resources_manifest.h"
#include "game/foundation/singletons.h"

namespace game::PVLibraryTarnAssetBundle {

// Knows how much of the frame is used up, and keeps downloads going.
class Updater {
 public:
    float RealTimeAtFrameStartSinceStartup = 0;

    // Is there no time left in this frame for work that can wait?
    bool Busy() const;
    void Update();
};

class AssetBundleManager : public MonoSingleton<AssetBundleManager> {
 public:
    using AssetBundleDelegates = PVLibraryTarnAssetBundle::AssetBundleDelegates;
    using InfoPtr = ResourcesManifest::InfoPtr;
    using InfoList = ResourcesManifest::InfoList;
    // Asks whether to try again, and calls back with the answer.
    using Retry = decltype(AssetBundleDelegates::OnClickRetry);

    // All is in place; or the start went wrong, and nobody wants to try again.
    bool isReady = false, isFailed = false;
    // What is needed first is in place, so loads may begin.
    bool isPreloadAssetReady = false;
    bool isLaunching = false;

    // Is the start over, however it went?
    bool WaitForLaunch() const { return isReady || isFailed; }

    // Never null.
    Ref<PVLibraryTarnAssetBundle::ResourcesManifest> ResourcesManifest();
    void ResourcesManifest(Ref<PVLibraryTarnAssetBundle::ResourcesManifest> manifest);
    PVLibraryTarnAssetBundle::Updater& Updater() { return _updater; }
    // The game's folder of bundles, with a "/" at the end.
    static std::string ResRoot();

    // All these take an asset's full path in the project, in any letter case.

    // Loads an asset now, with the bundles that it needs. Null when they are not there.
    template <class T>
    Ref<T> LoadAsset(std::string_view assetPath, bool logError = true) {
        return static_cast<T*>(LoadAsset(typeid(T), assetPath, logError).get());
    }
    Ref<Asset> LoadAsset(std::type_index type, std::string_view assetPath, bool logError);
    // The same, but what is not there is fetched meanwhile, for a later try.
    template <class T>
    Ref<T> TryLoadAsset(std::string_view asset) {
        return static_cast<T*>(TryLoadAsset(typeid(T), asset).get());
    }
    // Fetches what is not there, and asks whether to try again when that fails.
    template <class T>
    Promise<Ref<T>> LoadAssetPromise(std::string asset, Retry onClickRetry = {}, int /*retryCount*/ = 0) {
        return Promise<Ref<T>>([&](auto resolve, auto reject) {
            LoadAssetPromise(typeid(T), std::move(asset), std::move(onClickRetry))
                .Then([resolve](const Ref<Asset>& found) { resolve(static_cast<T*>(found.get())); }, reject);
        });
    }

    Promise<Ref<Bundle>> LoadAssetBundleFromWebPromise(InfoPtr assetBundleInfo);
    std::pair<InfoList, std::string> FindAllAssetBundleNameByAsset(std::string_view asset);
    // Can a scene's bundles be loaded? They are, then.
    bool CheckIsSceneReady(std::string_view sceneName, const std::vector<std::string>& extraDeps = {});

    void OnFirstFrame() override;
    void OnFrame() override { _updater.Update(); }

 protected:
    // Brings bundles from the package to the game's folder: those that are needed first, or all others.
    virtual Routine CopyAllInitialFiles(Ref<PVLibraryTarnAssetBundle::ResourcesManifest> current,
                                        bool onlyForPreload);
    Ref<Bundle> LoadAssetBundleAndDependencies(const InfoPtr& assetBundleInfo, bool logError);

 private:
    Routine Launch();
    Routine BringAll();
    void MakeFolderAnew(const std::string& directory);
    bool canLoad() const { return isReady || isPreloadAssetReady; }

    Ref<Asset> TryLoadAsset(std::type_index type, std::string_view asset);
    Promise<Ref<Asset>> LoadAssetPromise(std::type_index type, std::string asset, Retry onClickRetry);
    // The first of the bundles that can be loaded.
    Ref<Bundle> LoadFirst(const InfoList& infos, bool logError);

    Ref<PVLibraryTarnAssetBundle::ResourcesManifest> _manifest;
    PVLibraryTarnAssetBundle::Updater _updater;
    // Made in this run, so what lies in them is new.
    std::vector<std::string> newDirectories;
};

}  // namespace game::PVLibraryTarnAssetBundle
