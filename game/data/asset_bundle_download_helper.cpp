#include "game/data/asset_bundle_download_helper.h"

#include <numeric>
#include <optional>
#include <unordered_map>

#include <fmt/core.h>

#include "engine/base/utf8.h"
#include "engine/network/escape.h"
#include "engine/network/reachability.h"
#include "game/data/asset_bundle_helper.h"
#include "game/data/asset_bundle_manager.h"
#include "game/data/downloader.h"
#include "game/data/utils.h"
#include "game/foundation/setting_asset.h"

namespace game::PVLibraryTarnAssetBundle {

namespace {

constexpr int retries = 2;

template <class Callback, class... Args>
void Tell(const Callback& callback, Args&&... args) {
    if (callback) callback(std::forward<Args>(args)...);
}

// Where a bundle comes from when the game's folder has it not: the server of the settings, if they name one.
std::string SourceOf(const AssetBundleInfo& info) {
    const std::string server = SettingReader::ScriptableObject()->GetBaseUrl();
    return server.starts_with("http") ? server + EscapePath(info.fileName)
                                      : AssetBundleManager::Instance()->ResRoot() + info.fileName;
}

}  // namespace

Routine AssetBundleDownloadHelper::PreloadAssetBundleCoroutine(InfoPtr info, std::string pathOrUrl,
                                                               OnBundle onSucceed,
                                                               OnInfoProgress progressAction, OnError onError,
                                                               int retry) {
    for (;; retry--) {
        if (Lower(pathOrUrl).starts_with("http") && !IsNetworkReachable()) {
            Tell(onError, "NetworkReachability.NotReachable : " + info->ToString());
            co_return;
        }
        if (const Ref<Bundle> bundle = AssetBundleHelper::GetFromCacheOrFromFile(info)) {
            Tell(progressAction, info, 1.0f);
            Tell(onSucceed, bundle);
            co_return;
        }

        const std::string file = Utils::GetFileFullName(info->fileName);
        if (file.empty()) {
            Tell(onError, "There is no place for " + info->fileName);
            co_return;
        }
        const BaseDownloader::Job job = BaseDownloader::DownloadAsync({info, file, pathOrUrl});
        job->updated = [progressAction](const BaseDownloader::Job& running) {
            Tell(progressAction, running->info.assetBundleInfo, running->progress());
        };
        info->isDownloading = true;
        co_await job;
        co_await NextFrame();
        info->isDownloading = false;

        std::string why = job->error();
        if (job->status() == RequestStatus::Success) {
            if (const Ref<Bundle> bundle = AssetBundleHelper::GetFromCacheOrFromFile(info)) {
                Tell(onSucceed, bundle);
                co_return;
            }
            why = "What came is damaged: " + pathOrUrl;
            job->Fail(why);
        }
        if (retry <= 0) {
            Tell(onError, why);
            co_return;
        }
    }
}

Routine AssetBundleDownloadHelper::PreloadAssetBundleWithDependenciesCoroutine(InfoPtr assetBundleInfo,
                                                                               OnBundle onFinished,
                                                                               OnError reject,
                                                                               OnProgress progress) {
    const auto manifest = AssetBundleManager::Instance()->ResourcesManifest();
    const InfoPtr info = manifest->RemapAssetBundleInfo(assetBundleInfo);
    if (!info) {
        Tell(reject, "No bundle stands for " + assetBundleInfo->assetBundleName);
        co_return;
    }
    const InfoList dependencies = manifest->GetAllDependencyInfos(info->assetBundleName);
    if (!dependencies.empty()) {
        size_t delivered = 0;
        std::optional<std::string> error;
        co_await PreloadGivenAssetBundlesCoroutine(
            dependencies, progress,
            [&](const std::vector<Ref<Bundle>>& bundles) { delivered = bundles.size(); },
            [&](const std::string& why) { error = why; });
        if (delivered != dependencies.size()) {
            Tell(reject, error ? *error
                               : fmt::format("Download failed:\nDownloaded: {}\nAll: {}", delivered,
                                             dependencies.size()));
            co_return;
        }
    }
    co_await PreloadAssetBundleCoroutine(info, SourceOf(*info), onFinished, {}, reject, retries);
}

Routine AssetBundleDownloadHelper::PreloadGivenAssetBundlesCoroutine(InfoList assetbundles,
                                                                     OnProgress loadProgressAction,
                                                                     OnBundles onFinished, OnError reject,
                                                                     bool isPreload) {
    const auto manifest = AssetBundleManager::Instance()->ResourcesManifest();
    const auto& shouldBeCached = AssetBundleManager::AssetBundleDelegates::IsAssetBundleShouldBeCached;
    std::unordered_map<InfoPtr, float> fractions;
    std::vector<Ref<Bundle>> bundles;
    std::optional<std::string> error;
    for (const InfoPtr& info : assetbundles) {
        if (!manifest->CheckValid(*info)) {
            bundles.push_back(nullptr);
            continue;
        }
        const bool isLocalCached = !shouldBeCached || shouldBeCached(info->assetBundleName);
        const auto keep = [&](const Ref<Bundle>& bundle) {
            if (isPreload && isLocalCached) {
                AssetBundleHelper::DisposeAssetBundle(bundle, false);
            } else {
                bundles.push_back(bundle);
            }
        };
        const auto tell = [&](const InfoPtr& its, float fraction) {
            fractions[its] = fraction;
            float sum = 0;
            for (const auto& [each, part] : fractions) sum += part;
            Tell(loadProgressAction, sum / static_cast<float>(assetbundles.size()));
        };
        co_await PreloadAssetBundleCoroutine(
            info, SourceOf(*info), keep, tell, [&](const std::string& why) { error = why; }, retries);
        if (error) {
            Tell(reject, *error);
            co_return;
        }
    }
    Tell(onFinished, bundles);
}

Routine AssetBundleDownloadHelper::PreloadGivenAssetBundlesWithDependencies(
    std::vector<std::string> assetBundleNames, OnBundles onFinish, OnError onError) {
    const auto manifest = AssetBundleManager::Instance()->ResourcesManifest();
    std::vector<Ref<Bundle>> bundles;
    for (const std::string& name : assetBundleNames) {
        const InfoPtr info = manifest->GetAssetBundleInfo(name);
        if (!info) {
            Tell(onError, "There is no bundle " + name);
            continue;
        }
        const auto keep = [&](const Ref<Bundle>& bundle) {
            bundles.push_back(bundle);
            if (bundles.size() == assetBundleNames.size()) Tell(onFinish, bundles);
        };
        co_await PreloadAssetBundleWithDependenciesCoroutine(info, keep, onError);
    }
}

void AssetBundleDownloadHelper::StartPreloadGivenAssetBundlesWithDependencies(
    std::vector<std::string> assetBundleNames, OnBundles onFinish, OnError onError, bool) {
    AssetBundleManager::Instance()->Start(PreloadGivenAssetBundlesWithDependencies(
        std::move(assetBundleNames), std::move(onFinish), std::move(onError)));
}

Routine AssetBundleDownloadHelper::PreloadSceneAssetBundles(std::string sceneName,
                                                            OnProgress loadProgressAction,
                                                            std::function<void()> onFinish,
                                                            std::vector<std::string> extraDependencies,
                                                            OnError reject) {
    const auto manifest = AssetBundleManager::Instance()->ResourcesManifest();
    const InfoPtr bundle = manifest->FindAssetBundleByScene(sceneName, extraDependencies);
    bool hasAll = true;
    if (bundle && !bundle->assetBundleName.empty()) {
        InfoList bundles = manifest->GetAllDependencyInfos(bundle);
        bundles.push_back(bundle);
        co_await PreloadGivenAssetBundlesCoroutine(bundles, loadProgressAction, {},
                                                   [&](const std::string& why) {
                                                       hasAll = false;
                                                       Tell(reject, why);
                                                   });
    }
    if (hasAll) Tell(onFinish);
    co_await NextFrame();
}

}  // namespace game::PVLibraryTarnAssetBundle
