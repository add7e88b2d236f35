// What lies in which bundle. It comes with the package, and the game asks it for every asset and scene that
// the package itself has not.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <utility>
#include <vector>

#include "engine/motion/routine.h"
#include "engine/storage/resources.h"
#include "game/data/asset_bundle_info.h"
#include "game/data/variant_groups.h"

namespace game::PVLibraryTarnAssetBundle {

struct SceneInfo {
    // The name under which it is loaded.
    std::string sceneLevelName;
    // As a bundle lists it.
    std::string scenePath;
    // Bundles that it needs beside its own.
    std::vector<std::string> extraDependencies;
    FIELDS(sceneLevelName, scenePath, extraDependencies)

    // Adds those that are new.
    void SetExtraDependencies(const std::vector<std::string>& deps);
};

class ResourcesManifest final : public Asset {
 public:
    using InfoPtr = std::shared_ptr<AssetBundleInfo>;
    using InfoList = std::vector<InfoPtr>;

    std::string version;
    // The project's folder where the assets of all bundles lie.
    std::string assetBundleLocateBasePath;
    // Does an asset that is not found under its exact path count as one whose path is a part of that, or the
    // other way round?
    bool isGreedyMode = false;
    // Are fetched bundles kept in the file store?
    bool isUsingLRU = false;
    bool isShowLoadingFrom = true;
    // Lie in the package only, and are never looked for in bundles.
    std::vector<std::string> resourcesAssets;
    bool enableChecker = false;
    ProjectVariantGroups variantGroups;
    // As "bundle.variant".
    std::vector<std::string> assetBundlesWithVariant;
    InfoList assetBundleInfos;
    std::vector<std::shared_ptr<SceneInfo>> sceneInfos;
    FIELDS(version, assetBundleLocateBasePath, isGreedyMode, isUsingLRU, isShowLoadingFrom, resourcesAssets,
           enableChecker, variantGroups, assetBundlesWithVariant, assetBundleInfos, sceneInfos)

    // The one that all share; an empty one is made when there is none.
    static Ref<ResourcesManifest> Instance();
    static void Instance(Ref<ResourcesManifest> manifest);

    // Fills the shared one from a JSON file, if there is one. What the file leaves out stays, but for bundles
    // and scenes.
    static Ref<ResourcesManifest> Load(const std::string& filePath);
    // Says whether it is written.
    bool SaveJson(const std::string& filePath) const;
    bool Save() const { return true; }
    // Another one with the same content; it needs its own Build.
    Ref<ResourcesManifest> Copy() const;
    // Names a version by the time: "20240303090507".
    static std::string GetResVersion();
    // Forgets all bundles and scenes.
    void Reset();

    // Prepares the lookups below, a part in each frame.
    Routine Build();

    // By name or file name; null when there is none.
    InfoPtr GetAssetBundleInfo(std::string_view assetbundleName) const;
    // Null when there is no such bundle.
    const std::vector<std::string>* GetAllDependencies(std::string_view assetBundleName) const;
    // What a bundle itself names; not what those need in turn.
    InfoList GetAllDependencyInfos(std::string_view assetBundleName) const;
    InfoList GetAllDependencyInfos(const InfoPtr& info) const;
    InfoList GetAllPreloadAssetBundleInfos() const;
    // The fallback is asked for bundles that are not listed.
    uint32_t GetAssetBundleCRC(std::string_view assetbundleName,
                               const std::function<InfoPtr(std::string_view)>& getAssetBundleInfo = {}) const;

    std::shared_ptr<SceneInfo> GetSceneInfoBySceneName(std::string_view sceneName) const;
    // The bundle with a scene. From then on it also depends on what the scene needs.
    InfoPtr FindAssetBundleByScene(const std::shared_ptr<SceneInfo>& sceneInfo);
    // The same by its name. Extra bundles count among what the scene needs from then on.
    InfoPtr FindAssetBundleByScene(std::string_view sceneName,
                                   const std::vector<std::string>& extraDependencies = {});

    // All bundles that hold an asset, and the path under which they do; nothing when none does.
    std::pair<InfoList, std::string> GetAllAssetBundleInfo(const std::string& asset);
    // False only for a bundle of a variant that is switched off.
    bool CheckValid(const AssetBundleInfo& info) const;

    const std::unordered_set<std::string>& resourcesAssetHash();
    AssetVariantDictionary& AssetVariantDict() { return _assetVariantDict; }
    // Where the asset lies in the variant that is switched on.
    std::string RemapEnableVariantAssetPath(std::string asset);
    // The bundle of the variant that is switched on, in place of another variant's.
    InfoPtr RemapAssetBundleInfo(const InfoPtr& info) const;

 private:
    std::string RemapVariantName(const std::string& assetBundleName) const;
    bool IsActiveVariant(std::string_view variantName) const {
        return variantGroups.IsEnabledVariant(variantName);
    }

    std::unordered_set<std::string> _resourcesAssetHash;
    AssetVariantDictionary _assetVariantDict;
    OrderedDictionary<std::string, InfoList> _assetDict;
    std::unordered_map<std::string, InfoPtr> _sceneDict;
    // What each path stood for that was not found as it is; nothing for a miss.
    std::unordered_map<std::string, std::optional<std::string>> _greedyDict;
};

}  // namespace game::PVLibraryTarnAssetBundle
