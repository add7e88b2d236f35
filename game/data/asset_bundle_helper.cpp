#include "game/data/asset_bundle_helper.h"

#include <filesystem>
#include <unordered_map>

#include "game/data/asset_bundle_manager.h"
#include "game/data/file_helper.h"
#include "game/data/logger.h"
#include "game/data/utils.h"

namespace game::PVLibraryTarnAssetBundle {

namespace {

OrderedDictionary<std::string, Ref<Bundle>>& cachedAssetBundleDic() {
    static OrderedDictionary<std::string, Ref<Bundle>> bundles;
    return bundles;
}

// By their ids, which records remember.
std::unordered_map<int32_t, Ref<Bundle>> cachedAssetBundleHashDic;

// Tells the one thing that can be wrong with a bundle's bytes, whatever it is.
Ref<Bundle> Keep(const Ref<Bundle>& bundle, const AssetBundleInfo& info, std::string_view from) {
    if (bundle) {
        bundle->name = info.assetBundleName;
        AssetBundleHelper::CacheAssetBundle(bundle, info.assetBundleName);
    } else {
        Logger::LogError("Crc不匹配: {} {:X}", from, info.crc);
    }
    return bundle;
}

void Forget(const std::string& name) {
    if (cachedAssetBundleDic().ContainsKey(name)) cachedAssetBundleDic().Remove(name);
}

}  // namespace

Ref<Bundle> AssetBundleHelper::CreateFromFile(const InfoPtr& info, const std::string& file) {
    if (FileHelper::GetFileSize(file) == 0) return nullptr;
    return Keep(Bundle::Load(file, info->crc), *info, file);
}

Ref<Bundle> AssetBundleHelper::CreateFromMemory(const InfoPtr& info, std::string bytes) {
    if (Ref<Bundle> cached = GetCachedAssetBundle(info)) return cached;
    return Keep(Bundle::LoadBytes(std::move(bytes), info->fileName, info->crc), *info, info->fileName);
}

Ref<Bundle> AssetBundleHelper::CreateFromMemory(std::string_view name, std::string bytes, uint32_t) {
    const InfoPtr info = AssetBundleManager::Instance()->ResourcesManifest()->GetAssetBundleInfo(name);
    return info ? CreateFromMemory(info, std::move(bytes)) : nullptr;
}

void AssetBundleHelper::CacheAssetBundle(const Ref<Bundle>& ab, const std::string& assetBundleName) {
    if (ab) cachedAssetBundleDic().Set(assetBundleName, ab);
}

Ref<Bundle> AssetBundleHelper::GetCachedAssetBundle(const InfoPtr& info, std::string_view assetName) {
    if (const auto known = cachedAssetBundleHashDic.find(info->hashCode);
        known != cachedAssetBundleHashDic.end()) {
        if (known->second) return known->second;
        cachedAssetBundleHashDic.erase(known);
    }
    if (const Ref<Bundle>* named = cachedAssetBundleDic().TryGetValue(info->assetBundleName);
        named && *named) {
        info->hashCode = static_cast<int32_t>((*named)->id());
        return cachedAssetBundleHashDic[info->hashCode] = *named;
    }
    if (assetName.empty()) return nullptr;
    for (const auto& [name, bundle] : cachedAssetBundleDic())
        if (bundle && bundle->Contains(assetName)) return bundle;
    return nullptr;
}

Ref<Bundle> AssetBundleHelper::LoadAssetBundle(const InfoPtr& info, std::string_view assetName) {
    if (info->assetBundleName.empty()) return nullptr;
    if (Ref<Bundle> cached = GetCachedAssetBundle(info, assetName)) return cached;

    const std::string file = Utils::GetFileFullName(info->fileName);
    if (file.empty() || info->isDownloading) return nullptr;
    const std::string packaged = Utils::GetInitialFileFullName(info->fileName);
    const bool isPackaged = FileHelper::GetFileSize(packaged) > 0;
    const int64_t size = FileHelper::GetFileSize(file);
    // The beginning of a download is no damage: the next one goes on from there.
    if (!isPackaged && size < info->size()) return nullptr;

    // A damaged file goes, or the next download would go on from its end.
    const auto take = [&] {
        const Ref<Bundle> bundle = CreateFromFile(info, file);
        std::error_code notGone;
        if (!bundle) std::filesystem::remove(file, notGone);
        return bundle;
    };
    if (const Ref<Bundle> bundle = take()) return bundle;
    if (!isPackaged) return nullptr;
    FileHelper::SyncCopyStreamingAssetsToFile(packaged, file);
    return take();
}

void AssetBundleHelper::DisposeAssetBundle(const InfoPtr& info, bool unloadAllAssets) {
    const Ref<Bundle> bundle = GetCachedAssetBundle(info);
    if (!bundle) return;
    bundle->Unload(unloadAllAssets);
    info->hashCode = 0;
    Forget(info->assetBundleName);
}

void AssetBundleHelper::DisposeAssetBundle(const Ref<Bundle>& bundle, bool unloadAllAssets) {
    if (!bundle) return;
    Forget(bundle->name);
    const auto manifest = AssetBundleManager::Instance()->ResourcesManifest();
    if (const InfoPtr info = manifest->GetAssetBundleInfo(bundle->name)) info->hashCode = 0;
    bundle->Unload(unloadAllAssets);
}

void AssetBundleHelper::UnloadAllAssetBundles() { Bundle::UnloadAll(true); }

}  // namespace game::PVLibraryTarnAssetBundle
