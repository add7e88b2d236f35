// Where the game gets its assets: by a path like "Contents/p008_Doodling/UI/PenChoose_002.dyn", in any letter
// case. They come from the package or else from a bundle.
#pragma once

#include <string>
#include <string_view>
#include <typeindex>
#include <utility>
#include <vector>

#include "engine/base/promise.h"
#include "engine/base/utf8.h"
#include "engine/storage/resources.h"
#include "game/data/asset_bundle_manager.h"

namespace game::PVLibraryTarnAssetBundle {

class ResourcesManager {
 public:
    using Retry = AssetBundleManager::Retry;

    // The project's folder of all that lies in bundles: "assets/game/kitetale/". Empty until the manifest is
    // there.
    static const std::string& BASE_PATH();

    // Null when there is none. What was found stays loaded until the page has been left and the next one
    // stands, and so long its path stands for an asset of that type.
    template <class T>
    static Ref<T> Load(std::string_view asset, bool logError = true) {
        const Asset* cached = FindCached(asset);
        if (!cached) return static_cast<T*>(LoadAnew(typeid(T), asset, logError).get());
        auto* found = dynamic_cast<const T*>(cached);
        if (!found) TellMismatch(asset, typeid(*cached), typeid(T));
        return const_cast<T*>(found);
    }
    // The page is left. What was found on it waits for the next one to ask for it, too.
    static void LeavePage();
    // The next one stands: forgets what it did not ask for.
    static void ForgetLastPage();

    // Does not keep what it finds. What has to be fetched comes meanwhile, for a later try.
    template <class T>
    static Ref<T> TryLoad(std::string_view asset) {
        if (Ref<T> found = Resources::Load<T>(asset)) return found;
        return UsesBundles() ? AssetBundleManager::Instance()->TryLoadAsset<T>(BASE_PATH() + Lower(asset))
                             : nullptr;
    }

    // Fetches what is not there. The hook asks whether to try again.
    template <class T>
    static Promise<Ref<T>> LoadPromise(std::string_view asset, Retry onClickRetry = {}, int retryCount = 0) {
        return Promise<Ref<T>>([&, path = Lower(asset)](auto resolve, auto reject) {
            if (path.empty()) return reject("asset path is NullOrEmpty");
            if (Ref<T> found = Load<T>(path, false)) return resolve(found);
            AssetBundleManager::Instance()
                ->LoadAssetPromise<T>(BASE_PATH() + path, std::move(onClickRetry), retryCount)
                .Then(resolve, reject);
        });
    }

    template <class T>
    static Promise<std::vector<Ref<T>>> LoadAllPromise(const std::vector<std::string>& paths) {
        std::vector<Promise<Ref<T>>> promises;
        for (const std::string& path : paths) promises.push_back(LoadPromise<T>(path));
        return Promise<Ref<T>>::All(std::move(promises));
    }

 private:
    static const Asset* FindCached(std::string_view asset);
    static Ref<Asset> LoadAnew(std::type_index type, std::string_view asset, bool logError);
    static void TellMismatch(std::string_view asset, std::type_index cached, std::type_index asked);
    // Are they switched on, and in place?
    static bool UsesBundles();
};

}  // namespace game::PVLibraryTarnAssetBundle
