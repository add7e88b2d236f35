/*
 * Keeps track of which variant of each group is on, and of the bundles and assets that belong to
 * the variants. Names are searched for in plain vectors from front to back, so the order of the
 * groups decides when several have the same name. AddAssetBundleVariant files bundles under
 * variants, FillAsset uses those bundle names to hand out assets, and ToAssetVariantDictionary
 * maps the assets back to their groups, so the three must run in this order. Groups are shared:
 * what GetGroup answers is the object in data itself, not a copy.
 */
#include "game/data/variant_groups.h"

#include <algorithm>

#include <fmt/core.h>

namespace game::PVLibraryTarnAssetBundle {

namespace {

template <class List, class Name>
bool Holds(const List& list, const Name& name) {
    return std::ranges::find(list, name) != list.end();
}

}  // namespace

std::string VariantInfo::ToString() const {
    return fmt::format("Variant : {}    isEnable : {}", variantName, isEnable ? "True" : "False");
}

void VariantGroup::EnableVariant(std::string_view variantName) {
    // Each flag is written anew, so a name the group lacks switches everything off. With "hd" on
    // and "sd" off, "sd" swaps the two and "xx" leaves both off.
    for (VariantInfo& variant : variants) variant.isEnable = variant.variantName == variantName;
}

bool VariantGroup::Contains(std::string_view variantName) const {
    return std::ranges::find(variants, variantName, &VariantInfo::variantName) != variants.end();
}

const VariantInfo* VariantGroup::GetEnabledVariant() const {
    const auto found = std::ranges::find(variants, true, &VariantInfo::isEnable);
    // This points into the vector, so it must not be kept once variants grows or is replaced.
    return found == variants.end() ? nullptr : &*found;
}

VariantInfo* VariantGroup::GetVariant(std::string_view variantName) {
    const auto found = std::ranges::find(variants, variantName, &VariantInfo::variantName);
    return found == variants.end() ? nullptr : &*found;
}

void VariantGroup::AddAssetBundleVariant(std::string assetBundle, std::string_view variant) {
    VariantInfo* info = GetVariant(variant);
    // Growing may move the variants: info comes from emplace_back, and pointers got earlier from
    // GetVariant are no longer valid. The new variant starts switched off.
    if (!info) info = &variants.emplace_back(VariantInfo{.variantName = std::string(variant)});
    if (!Holds(info->assetBundleNames, assetBundle)) info->assetBundleNames.push_back(std::move(assetBundle));
}

std::shared_ptr<VariantGroup> ProjectVariantGroups::GetGroup(std::string_view variantName) const {
    const auto has = [&](const auto& group) { return group->Contains(variantName); };
    const auto found = std::ranges::find_if(data, has);
    return found == data.end() ? nullptr : *found;
}

std::vector<std::string> ProjectVariantGroups::GetEnabledVariants() const {
    std::vector<std::string> names;
    for (const auto& group : data) {
        const VariantInfo* variant = group->GetEnabledVariant();
        if (variant && !Holds(names, variant->variantName)) names.push_back(variant->variantName);
    }
    return names;
}

void ProjectVariantGroups::EnableGroupVariant(std::string_view variantName) {
    // Groups without the name must be passed over, since EnableVariant would switch off what they
    // have on.
    for (const auto& group : data)
        if (group->Contains(variantName)) group->EnableVariant(variantName);
}

void ProjectVariantGroups::FillAsset(std::string_view name, const std::string& asset) {
    // Assets already listed are not looked for, so filling the same one twice lists it twice.
    for (const auto& group : data)
        for (VariantInfo& variant : group->variants)
            if (Holds(variant.assetBundleNames, name)) variant.assets.push_back(asset);
}

void ProjectVariantGroups::ToAssetVariantDictionary(AssetVariantDictionary& into) const {
    into.Clear();
    const auto add = [&](const std::vector<std::string>& assets, const std::shared_ptr<VariantGroup>& group) {
        for (const std::string& asset : assets)
            if (!asset.empty()) into.Set(asset, group);
    };
    // Variants that are off count too, because the map tells where an asset belongs and not
    // whether it is in use.
    for (const auto& group : data) {
        for (const VariantInfo& variant : group->variants) add(variant.assets, group);
        add(group->defaultAssets, group);
    }
}

bool ProjectVariantGroups::CheckAssetBundleEnabled(const AssetBundleInfo& info) const {
    for (const auto& group : data)
        for (const VariantInfo& variant : group->variants)
            if (variant.isEnable && Holds(variant.assetBundleNames, info.assetBundleName)) return true;
    return false;
}

bool ProjectVariantGroups::IsEnabledVariant(std::string_view variantName) const {
    // Just the first group with that name is asked, even when a later one has it switched on.
    const auto group = GetGroup(variantName);
    const VariantInfo* enabled = group ? group->GetEnabledVariant() : nullptr;
    return enabled && enabled->variantName == variantName;
}

}  // namespace game::PVLibraryTarnAssetBundle
