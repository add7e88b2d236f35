#include "game/data/resources_manager.h"

#include <functional>
#include <unordered_map>
#include <utility>

#include "engine/base/log.h"
#include "engine/base/type_name.h"
#include "game/foundation/extensions.h"
#include "game/foundation/setting_asset.h"

namespace game::PVLibraryTarnAssetBundle {

namespace {

// So that a path can be looked up without a copy of it.
struct PathHash {
    using is_transparent = void;
    size_t operator()(std::string_view path) const { return std::hash<std::string_view>()(path); }
};

// By the paths as they were asked for: on this page, and on the one before but not yet on this one.
std::unordered_map<std::string, Ref<Asset>, PathHash, std::equal_to<>> _CachedObject, _LastCached;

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

void ResourcesManager::LeavePage() { _LastCached = std::exchange(_CachedObject, {}); }

void ResourcesManager::ForgetLastPage() { _LastCached.clear(); }

const Asset* ResourcesManager::FindCached(std::string_view asset) {
    if (const auto last = _LastCached.find(asset); last != _LastCached.end())
        _CachedObject.insert(_LastCached.extract(last));
    const auto cached = _CachedObject.find(asset);
    return cached == _CachedObject.end() ? nullptr : cached->second.get();
}

Ref<Asset> ResourcesManager::LoadAnew(std::type_index type, std::string_view asset, bool logError) {
    std::string path = Lower(asset);
    const auto keep = [&](const Ref<Asset>& found) {
        if (found) _CachedObject[std::string(asset)] = found;
        return found;
    };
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

void ResourcesManager::TellMismatch(std::string_view asset, std::type_index cached, std::type_index asked) {
    LogError("缓存的{}资源类型{}和传入的资源类型{}不匹配，将返回null", asset, ShortTypeName(cached),
             ShortTypeName(asked));
}

}  // namespace game::PVLibraryTarnAssetBundle
