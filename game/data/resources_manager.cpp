#include "game/data/resources_manager.h"

#include <unordered_set>
#include <utility>

#include "engine/base/log.h"
#include "game/foundation/extensions.h"
#include "game/foundation/setting_asset.h"

namespace game::PVLibraryTarnAssetBundle {

namespace {

// On this page, and on the last one.
std::unordered_set<Ref<Asset>> _Found, _LastFound;

std::string _BasePath;

}  // namespace

const std::string& ResourcesManager::BASE_PATH() {
    if (!_BasePath.empty()) return _BasePath;
    std::string path =
        PAVEN::Extensions::FormatPath(Lower(ResourcesManifest::Instance()->assetBundleLocateBasePath));
    if (path.empty()) return _BasePath;
    if (!path.starts_with("assets")) LogError("根路径设置错误，资源不能加载！：{}", path);
    if (!path.ends_with('/')) path += '/';
    return _BasePath = std::move(path);
}

bool ResourcesManager::UsesBundles() {
    const Ref<SettingAsset> settings = SettingReader::ScriptableObject();
    if (!settings || !settings->isLoadFromAssetBundle) return false;
    const auto manager = AssetBundleManager::Instance();
    return manager->isReady || manager->isPreloadAssetReady;
}

void ResourcesManager::ForgetLastPage() { _LastFound = std::exchange(_Found, {}); }

Ref<Asset> ResourcesManager::Load(std::type_index type, std::string_view asset, bool logError) {
    std::string path = Lower(asset);
    const auto keep = [](const Ref<Asset>& found) { return found ? *_Found.insert(found).first : found; };
    // The package has no base path, but some ask with it.
    const bool isFull = path.starts_with("assets/") && !BASE_PATH().empty() && path.starts_with(BASE_PATH());
    if (const Ref<Asset> found = Resources::Load(type, isFull ? path.substr(BASE_PATH().size()) : path))
        return keep(found);

    if (!UsesBundles()) return nullptr;
    const auto manager = AssetBundleManager::Instance();
    if (manager->ResourcesManifest()->resourcesAssetHash().contains(path)) return nullptr;
    if (path.find(BASE_PATH()) == path.npos) path.insert(0, BASE_PATH());
    return keep(manager->LoadAsset(type, path, logError));
}

}  // namespace game::PVLibraryTarnAssetBundle
