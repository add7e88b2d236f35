// Assets that exist in several versions, of which one is switched on: in large and small pictures, say.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/fields.h"
#include "game/data/asset_bundle_info.h"
#include "game/foundation/ordered_dictionary.h"

namespace game::PVLibraryTarnAssetBundle {

struct VariantInfo {
    std::string variantName;
    bool isEnable = false;
    // Its versions of the group's assets: the variant's name is the folder before the file name.
    std::vector<std::string> assets;
    std::vector<std::string> assetBundleNames;
    FIELDS(variantName, isEnable, assets, assetBundleNames)

    std::string ToString() const;
};

struct VariantGroup {
    std::string groupName;
    std::vector<VariantInfo> variants;
    // Where the assets lie when no variant is switched on.
    std::vector<std::string> defaultAssets;
    FIELDS(groupName, variants, defaultAssets)

    // Switches this one on and the others off.
    void EnableVariant(std::string_view variantName);
    bool Contains(std::string_view variantName) const;
    // The first that is switched on, or null.
    const VariantInfo* GetEnabledVariant() const;
    VariantInfo* GetVariant(std::string_view variantName);
    // Notes that the variant has a bundle; it is added when it is new.
    void AddAssetBundleVariant(std::string assetBundle, std::string_view variant);

    std::string ToString() const { return "VariantGroup : " + groupName; }
};

using AssetVariantDictionary = OrderedDictionary<std::string, std::shared_ptr<VariantGroup>>;

struct ProjectVariantGroups {
    std::vector<std::shared_ptr<VariantGroup>> data;
    FIELDS(data)

    // The first that has a variant of that name, or null.
    std::shared_ptr<VariantGroup> GetGroup(std::string_view variantName) const;
    // The variant that is switched on in each group, each name once.
    std::vector<std::string> GetEnabledVariants() const;
    // Switches the variant on in every group that has it.
    void EnableGroupVariant(std::string_view variantName);
    bool IsNotEmpty() const { return !data.empty(); }
    bool IsEmpty() const { return data.empty(); }
    // Gives an asset to all variants that have the bundle of that name.
    void FillAsset(std::string_view name, const std::string& asset);
    // Which group each asset belongs to.
    void ToAssetVariantDictionary(AssetVariantDictionary& into) const;
    bool CheckAssetBundleEnabled(const AssetBundleInfo& info) const;
    bool IsEnabledVariant(std::string_view variantName) const;
};

}  // namespace game::PVLibraryTarnAssetBundle
