// Notes which assets were loaded and how often, for whoever looks for waste. Nothing records by itself.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/foundation/ordered_dictionary.h"
#include "game/foundation/singletons.h"

namespace game::PVLibraryTarnAssetBundle::LoadChecker {

using namespace engine;

// One way of loading an asset.
struct AssetLoadArgument {
    std::string asset;
    std::optional<std::vector<std::string>> variant;
    int32_t loadCount = 0;
    FIELDS(asset, variant, loadCount)

    // "asset|variant_variant", or "asset|default".
    std::string Key() const;
};

class AssetLoadRecordAsset final : public BaseSettingAsset<AssetLoadRecordAsset> {
 public:
    // As saved; see the hooks.
    std::vector<AssetLoadArgument> records;
    FIELDS(records)

    // Counts a load. One that is known counts by one more, whatever the argument's own count. Throws when two
    // saved records are of one kind.
    void AddRecord(const AssetLoadArgument& argument);

    // To be called around saving and loading.
    void OnBeforeSerialize();
    void OnAfterDeserialize();

 private:
    std::optional<OrderedDictionary<std::string, AssetLoadArgument>> recordDict;
};

struct AssetLoadResult {
    std::string asset;
    bool isLoaded = false;
    float time = 0;
    int64_t iterateCount = 0;
    int32_t loadedCount = 0;
    AssetLoadArgument argument;
    FIELDS(asset, isLoaded, time, iterateCount, loadedCount, argument)
};

class CheckReportAsset final : public Asset {
 public:
    std::string createTime;
    std::vector<AssetLoadResult> assetLogs;
    FIELDS(createTime, assetLogs)
};

class AssetLoadingCheckerScript final : public Component {
 public:
    // Asked by whoever could record.
    static inline bool shouldRecord = true;
};

}  // namespace game::PVLibraryTarnAssetBundle::LoadChecker
