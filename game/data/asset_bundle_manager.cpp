#include "game/data/asset_bundle_manager.h"

#include <algorithm>
#include <filesystem>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/type_name.h"
#include "engine/base/utf8.h"
#include "game/data/asset_bundle_download_helper.h"
#include "game/data/asset_bundle_helper.h"
#include "game/data/downloader.h"
#include "game/data/utils.h"

namespace game::PVLibraryTarnAssetBundle {

COMPONENT(AssetBundleManager, "PVLibraryTarnAssetBundle.AssetBundleManager");

namespace fs = std::filesystem;

bool Updater::Busy() const {
    constexpr double frameBudget = 0.016;
    return Clock::RealNow() - RealTimeAtFrameStartSinceStartup > frameBudget;
}

void Updater::Update() {
    RealTimeAtFrameStartSinceStartup = static_cast<float>(Clock::RealNow());
    BaseDownloader::UpdateAll();
}

Ref<ResourcesManifest> AssetBundleManager::ResourcesManifest() {
    if (!_manifest) _manifest = PVLibraryTarnAssetBundle::ResourcesManifest::Instance()->Copy();
    return _manifest;
}

void AssetBundleManager::ResourcesManifest(Ref<PVLibraryTarnAssetBundle::ResourcesManifest> manifest) {
    _manifest = std::move(manifest);
}

std::string AssetBundleManager::ResRoot() { return Utils::GetFileFullName(""); }

// --- The start

void AssetBundleManager::OnFirstFrame() { Start(Launch()); }

Routine AssetBundleManager::Launch() {
    for (;;) {
        try {
            co_await BringAll();
        } catch (const std::exception& error) {
            Logger::LogError(ErrorCode::ExceptionError, error.what());
        }
        isLaunching = false;
        isReady = Logger::ErrorCode == ErrorCode::None;
        if (isReady) co_return;

        const Promise<bool> again([](auto resolve, auto) {
            const Retry& ask = AssetBundleDelegates::OnClickRetry;
            ask ? ask(resolve) : resolve(false);
        });
        co_await again;
        if (!again.value().value_or(false)) break;
        Logger::ErrorCode = ErrorCode::None;
    }
    isFailed = true;
}

Routine AssetBundleManager::BringAll() {
    Utils::ClearObsoleteCache();
    _manifest =
        Resources::Load<PVLibraryTarnAssetBundle::ResourcesManifest>(Utils::RESOURCES_MANIFEST_FILE_NAME);
    PVLibraryTarnAssetBundle::ResourcesManifest::Instance(_manifest);
    co_await NextFrame();
    co_await ResourcesManifest()->Build();
    co_await CopyAllInitialFiles(ResourcesManifest(), true);
    isPreloadAssetReady = true;
    co_await CopyAllInitialFiles(ResourcesManifest(), false);
}

Routine AssetBundleManager::CopyAllInitialFiles(Ref<PVLibraryTarnAssetBundle::ResourcesManifest> current,
                                                bool onlyForPreload) {
    Log("   => CopyAllInitialFiles : copy assetbundle");
    const InfoList infos = current->assetBundleInfos;
    for (const InfoPtr& info : infos) {
        if (info->isPreload != onlyForPreload) continue;
        Log("    => CopyAllInitialFiles : {}", info->assetBundleName);
        const std::string file = info->fileName.empty() ? "" : Utils::GetFileFullName(info->fileName);
        if (file.empty()) continue;
        try {
            MakeFolderAnew(fs::path(file).parent_path());
        } catch (const fs::filesystem_error& error) {
            LogError("There is no place for the bundle {}: {}", info->assetBundleName, error.what());
            continue;
        }
        // A copy takes one frame, however slow the machine is.
        co_await Utils::StartCopyInitialFile(info->fileName);
    }
    Log(" => CopyAllInitialFiles onlyForPreload:{} End", onlyForPreload ? "True" : "False");
}

void AssetBundleManager::MakeFolderAnew(const std::string& directory) {
    const bool isNew = std::ranges::any_of(
        newDirectories, [&](const std::string& made) { return made.starts_with(directory); });
    if (fs::exists(directory) && !isNew) {
        Log("   Delete directory:{}", directory);
        fs::remove_all(directory);
    }
    if (fs::create_directories(directory)) newDirectories.push_back(directory);
}

// --- Loading

std::pair<AssetBundleManager::InfoList, std::string> AssetBundleManager::FindAllAssetBundleNameByAsset(
    std::string_view asset) {
    return ResourcesManifest()->GetAllAssetBundleInfo(Lower(asset));
}

Ref<Bundle> AssetBundleManager::LoadAssetBundleAndDependencies(const InfoPtr& info, bool logError) {
    if (!info || info->assetBundleName.empty()) {
        LogError("assetbundlename is null!");
        return nullptr;
    }
    for (const InfoPtr& dependency : ResourcesManifest()->GetAllDependencyInfos(info->assetBundleName)) {
        if (AssetBundleHelper::LoadAssetBundle(dependency) || !ResourcesManifest()->CheckValid(*dependency))
            continue;
        if (logError)
            LogError("{}'s Dependency AssetBundle can't find. Name is {}!", info->assetBundleName,
                     dependency->ToString());
        return nullptr;
    }
    return AssetBundleHelper::LoadAssetBundle(info);
}

Ref<Bundle> AssetBundleManager::LoadFirst(const InfoList& infos, bool logError) {
    for (const InfoPtr& info : infos)
        if (Ref<Bundle> bundle = LoadAssetBundleAndDependencies(info, logError)) return bundle;
    return nullptr;
}

Ref<Asset> AssetBundleManager::LoadAsset(std::type_index type, std::string_view assetPath, bool logError) {
    if (!canLoad()) return nullptr;
    try {
        const auto [infos, assetRealPath] = FindAllAssetBundleNameByAsset(assetPath);
        const Ref<Bundle> bundle = LoadFirst(infos, logError);
        return bundle ? bundle->Load(type, assetRealPath) : nullptr;
    } catch (const std::exception& error) {
        Logger::LogError(ErrorCode::ExceptionError, error.what());
        return nullptr;
    }
}

Ref<Asset> AssetBundleManager::TryLoadAsset(std::type_index type, std::string_view asset) {
    const auto [infos, assetRealPath] = FindAllAssetBundleNameByAsset(asset);
    if (infos.empty()) return nullptr;
    if (const Ref<Bundle> bundle = LoadFirst(infos, true)) return bundle->Load(type, assetRealPath);
    Start(AssetBundleDownloadHelper::PreloadGivenAssetBundlesCoroutine(infos));
    return nullptr;
}

Promise<Ref<Bundle>> AssetBundleManager::LoadAssetBundleFromWebPromise(InfoPtr info) {
    return Promise<Ref<Bundle>>([&](auto resolve, auto reject) {
        Start(AssetBundleDownloadHelper::PreloadAssetBundleWithDependenciesCoroutine(info, resolve, reject));
    });
}

Promise<Ref<Asset>> AssetBundleManager::LoadAssetPromise(std::type_index type, std::string asset,
                                                         Retry onClickRetry) {
    if (!AssetBundleDelegates::OnClickRetry) AssetBundleDelegates::OnClickRetry = onClickRetry;
    return Promise<Ref<Asset>>([&](auto resolve, auto reject) {
        if (!canLoad()) return reject(ShortTypeName(type) + " is NOT ready");
        const std::string path = Lower(asset);
        const auto [infos, assetRealPath] = FindAllAssetBundleNameByAsset(path);
        if (infos.empty()) return reject("can NOT find asset's assetbundles:" + path);

        // Settles the promise with what the bundle has.
        const auto take = [=, realPath = assetRealPath](const Ref<Bundle>& bundle) {
            const Ref<Asset> found = bundle ? bundle->Load(type, realPath) : nullptr;
            found ? resolve(found) : reject("Failed load asset from assetbundle:" + path);
        };
        if (const Ref<Bundle> bundle = LoadFirst(infos, true)) return take(bundle);

        const auto askAgain = [=, this, realPath = assetRealPath](const std::string& why) {
            const auto answer = [=, this](bool again) {
                if (!again) return reject(why);
                LoadAssetPromise(type, realPath, onClickRetry).Then(resolve, reject);
            };
            if (!AssetBundleDelegates::OnClickRetry) return reject(why);
            try {
                AssetBundleDelegates::OnClickRetry(answer);
            } catch (const std::exception& error) {
                reject(error.what());
            }
        };
        LoadAssetBundleFromWebPromise(infos.front()).Then(take, askAgain);
    });
}

bool AssetBundleManager::CheckIsSceneReady(std::string_view sceneName,
                                           const std::vector<std::string>& extraDeps) {
    const InfoPtr info = ResourcesManifest()->FindAssetBundleByScene(sceneName, extraDeps);
    return info && !info->assetBundleName.empty() && LoadAssetBundleAndDependencies(info, false);
}

}  // namespace game::PVLibraryTarnAssetBundle
