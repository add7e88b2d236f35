#include "game/data/resources_manifest.h"

#include <algorithm>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/text_parts.h"
#include "engine/base/utf8.h"
#include "game/bridge/pv_tarn_helper.h"

namespace game::PVLibraryTarnAssetBundle {

namespace {

// What people write may have gaps.
void Fill(ResourcesManifest& manifest, const Value& value, const std::string& file) {
    ReadRecord(manifest, value, file);
    std::erase(manifest.assetBundleInfos, nullptr);
    std::erase(manifest.sceneInfos, nullptr);
    std::erase(manifest.variantGroups.data, nullptr);
}

Ref<Asset> ReadManifest(std::string_view bytes, const std::string& path) {
    const Ref<ResourcesManifest> manifest = new ResourcesManifest;
    Fill(*manifest, ReadJson(bytes), path);
    return manifest;
}

ASSET(ResourcesManifest, ReadManifest, ".cfg");

Ref<ResourcesManifest>& Shared() {
    static Ref<ResourcesManifest> manifest;
    return manifest;
}

bool Overlap(const std::string& a, const std::string& b) {
    return a.find(b) != a.npos || b.find(a) != b.npos;
}

void AddMissing(std::vector<std::string>& list, const std::vector<std::string>& more) {
    for (const std::string& entry : more)
        if (std::ranges::find(list, entry) == list.end()) list.push_back(entry);
}

// "hero.sd" is "hero" in the variant "sd"; the second is empty when there is none.
std::pair<std::string_view, std::string_view> SplitVariant(std::string_view name) {
    const size_t dot = name.find('.');
    if (dot == name.npos) return {name, {}};
    const std::string_view rest = name.substr(dot + 1);
    return {name.substr(0, dot), rest.substr(0, rest.find('.'))};
}

}  // namespace

void SceneInfo::SetExtraDependencies(const std::vector<std::string>& deps) {
    AddMissing(extraDependencies, deps);
}

// --- The shared manifest and its files

Ref<ResourcesManifest> ResourcesManifest::Instance() {
    if (!Shared()) Shared() = new ResourcesManifest;
    return Shared();
}

void ResourcesManifest::Instance(Ref<ResourcesManifest> manifest) { Shared() = std::move(manifest); }

Ref<ResourcesManifest> ResourcesManifest::Load(const std::string& filePath) {
    const Ref<ResourcesManifest> manifest = Instance();
    const std::optional<std::string> text = ReadFile(filePath);
    if (!text) return manifest;
    try {
        const Value value = ReadJson(*text);
        manifest->Reset();
        Fill(*manifest, value, filePath);
    } catch (const std::exception& error) {
        LogError("{} is damaged: {}", filePath, error.what());
    }
    return manifest;
}

bool ResourcesManifest::SaveJson(const std::string& filePath) const {
    return WriteFile(filePath, std::string(byteOrderMark) + WriteJson(WriteRecord(*this)));
}

Ref<ResourcesManifest> ResourcesManifest::Copy() const {
    const Ref<ResourcesManifest> copy = new ResourcesManifest;
    Fill(*copy, WriteRecord(*this), path);
    return copy;
}

std::string ResourcesManifest::GetResVersion() { return PVTarnHelper::GetSystemYMDHMS(); }

void ResourcesManifest::Reset() {
    assetBundleInfos.clear();
    sceneInfos.clear();
    _assetDict.Clear();
    _sceneDict.clear();
}

// --- Lookups

Routine ResourcesManifest::Build() {
    constexpr size_t frames = 30;
    _assetDict.Clear();
    _sceneDict.clear();
    variantGroups.ToAssetVariantDictionary(_assetVariantDict);
    const size_t step = std::max<size_t>(1, (assetBundleInfos.size() + frames - 1) / frames);
    for (size_t i = 0; i < assetBundleInfos.size(); i++) {
        const InfoPtr info = assetBundleInfos[i];
        for (const std::string& asset : info->assets) {
            if (!_assetDict.ContainsKey(asset)) _assetDict.Add(asset, {});
            _assetDict[asset].push_back(info);
        }
        for (const std::string& scene : info->scenes) _sceneDict.emplace(scene, info);
        if (i % step == 0) co_await NextFrame();
    }
}

ResourcesManifest::InfoPtr ResourcesManifest::GetAssetBundleInfo(std::string_view assetbundleName) const {
    for (const InfoPtr& info : assetBundleInfos)
        if (info->assetBundleName == assetbundleName || info->fileName == assetbundleName) return info;
    return nullptr;
}

const std::vector<std::string>* ResourcesManifest::GetAllDependencies(
    std::string_view assetBundleName) const {
    const InfoPtr info = GetAssetBundleInfo(assetBundleName);
    return info ? &info->dependencies : nullptr;
}

ResourcesManifest::InfoList ResourcesManifest::GetAllDependencyInfos(std::string_view assetBundleName) const {
    return GetAllDependencyInfos(GetAssetBundleInfo(assetBundleName));
}

ResourcesManifest::InfoList ResourcesManifest::GetAllDependencyInfos(const InfoPtr& info) const {
    InfoList infos;
    if (!info) return infos;
    for (const std::string& name : info->dependencies)
        if (InfoPtr dependency = GetAssetBundleInfo(name)) infos.push_back(std::move(dependency));
    return infos;
}

ResourcesManifest::InfoList ResourcesManifest::GetAllPreloadAssetBundleInfos() const {
    InfoList infos = assetBundleInfos;
    std::erase_if(infos, [](const InfoPtr& info) { return !info->isPreload; });
    return infos;
}

uint32_t ResourcesManifest::GetAssetBundleCRC(
    std::string_view assetbundleName,
    const std::function<InfoPtr(std::string_view)>& getAssetBundleInfo) const {
    InfoPtr info = GetAssetBundleInfo(assetbundleName);
    if (!info && getAssetBundleInfo) info = getAssetBundleInfo(assetbundleName);
    return info ? info->crc : 0;
}

std::shared_ptr<SceneInfo> ResourcesManifest::GetSceneInfoBySceneName(std::string_view sceneName) const {
    for (const auto& info : sceneInfos)
        if (info->sceneLevelName == sceneName) return info;
    return nullptr;
}

ResourcesManifest::InfoPtr ResourcesManifest::FindAssetBundleByScene(
    const std::shared_ptr<SceneInfo>& sceneInfo) {
    const auto found = sceneInfo ? _sceneDict.find(sceneInfo->scenePath) : _sceneDict.end();
    if (found == _sceneDict.end()) return nullptr;
    AddMissing(found->second->dependencies, sceneInfo->extraDependencies);
    return found->second;
}

ResourcesManifest::InfoPtr ResourcesManifest::FindAssetBundleByScene(
    std::string_view sceneName, const std::vector<std::string>& extraDependencies) {
    const std::shared_ptr<SceneInfo> info = GetSceneInfoBySceneName(sceneName);
    if (info) info->SetExtraDependencies(extraDependencies);
    return FindAssetBundleByScene(info);
}

std::pair<ResourcesManifest::InfoList, std::string> ResourcesManifest::GetAllAssetBundleInfo(
    const std::string& asset) {
    if (_assetDict.Count() == 0) {
        LogError("ResourceManifest AssetTable is null, can not load:{}", asset);
        return {};
    }
    const std::string key = RemapEnableVariantAssetPath(asset);
    if (const InfoList* infos = _assetDict.TryGetValue(key)) return {*infos, key};

    if (isGreedyMode) {
        if (const auto known = _greedyDict.find(key); known != _greedyDict.end()) {
            if (!known->second || known->second->empty()) return {};
            if (const InfoList* infos = _assetDict.TryGetValue(*known->second))
                return {*infos, *known->second};
        }
        for (const auto& [path, infos] : _assetDict) {
            if (!Overlap(path, key)) continue;
            _greedyDict[key] = path;
            return {infos, path};
        }
    }
    _greedyDict[key] = std::nullopt;
    return {};
}

const std::unordered_set<std::string>& ResourcesManifest::resourcesAssetHash() {
    if (_resourcesAssetHash.empty())
        _resourcesAssetHash.insert(resourcesAssets.begin(), resourcesAssets.end());
    return _resourcesAssetHash;
}

// --- Variants

bool ResourcesManifest::CheckValid(const AssetBundleInfo& info) const {
    const bool hasVariants =
        std::ranges::find(assetBundlesWithVariant, info.fileName) != assetBundlesWithVariant.end();
    return !hasVariants || variantGroups.CheckAssetBundleEnabled(info);
}

std::string ResourcesManifest::RemapEnableVariantAssetPath(std::string asset) {
    if (variantGroups.IsEmpty()) return asset;
    const std::shared_ptr<VariantGroup>* group = _assetVariantDict.TryGetValue(asset);
    if (!group && isGreedyMode) {
        if (const auto known = _greedyDict.find(asset); known != _greedyDict.end()) {
            if (known->second) group = _assetVariantDict.TryGetValue(*known->second);
            if (group) asset = *known->second;
        } else {
            for (const auto& [path, itsGroup] : _assetVariantDict) {
                if (!Overlap(path, asset)) continue;
                group = &itsGroup;
                _greedyDict[asset] = path;
                asset = path;
                break;
            }
        }
    }
    const VariantInfo* variant = group ? (*group)->GetEnabledVariant() : nullptr;
    if (!variant || variant->variantName.empty() || asset.find(variant->variantName) != asset.npos)
        return asset;

    // A folder may be called like the file; it gets the variant's name too.
    const std::string file = asset.substr(asset.rfind('/') + 1);
    const std::string candidate = ReplaceAll(asset, file, variant->variantName + "/" + file);
    return _assetVariantDict.ContainsKey(candidate) ? candidate : asset;
}

std::string ResourcesManifest::RemapVariantName(const std::string& assetBundleName) const {
    const auto [bundle, variant] = SplitVariant(assetBundleName);
    if (variantGroups.IsEmpty() || assetBundleName.find('.') == assetBundleName.npos ||
        IsActiveVariant(variant))
        return assetBundleName;
    for (const std::string& name : assetBundlesWithVariant) {
        const auto [otherBundle, otherVariant] = SplitVariant(name);
        if (otherBundle == bundle && name.find('.') != name.npos && IsActiveVariant(otherVariant))
            return name;
    }
    return assetBundleName;
}

ResourcesManifest::InfoPtr ResourcesManifest::RemapAssetBundleInfo(const InfoPtr& info) const {
    const std::string name = RemapVariantName(info->assetBundleName);
    return name == info->assetBundleName ? info : GetAssetBundleInfo(name);
}

}  // namespace game::PVLibraryTarnAssetBundle
