/*
 * Counts asset loads by key. The dictionary does the work and the list `records` is its saved
 * form: the one is filled from the other when needed, and counts reach the list only through
 * OnBeforeSerialize.
 */
#include "game/spare/data/load_checker.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace game::PVLibraryTarnAssetBundle::LoadChecker {

SETTINGS(AssetLoadRecordAsset);
COMPONENT(AssetLoadingCheckerScript, "PVLibraryTarnAssetBundle.LoadChecker.AssetLoadingCheckerScript");

std::string AssetLoadArgument::Key() const {
    // A variant list that is present but empty gives "asset|", which is another key than
    // "asset|default".
    return fmt::format("{}|{}", asset, variant ? fmt::format("{}", fmt::join(*variant, "_")) : "default");
}

void AssetLoadRecordAsset::AddRecord(const AssetLoadArgument& argument) {
    if (!recordDict) {
        recordDict.emplace();
        for (const AssetLoadArgument& record : records) recordDict->Add(record.Key(), record);
    }
    const std::string key = argument.Key();
    if (AssetLoadArgument* known = recordDict->TryGetValue(key)) {
        known->loadCount++;
    } else {
        recordDict->Add(key, argument);
    }
}

void AssetLoadRecordAsset::OnBeforeSerialize() {
    // Without a dictionary nothing was counted, so the list still holds.
    if (recordDict) records = recordDict->Values();
}

void AssetLoadRecordAsset::OnAfterDeserialize() {
    if (!recordDict) recordDict.emplace();
    for (const AssetLoadArgument& record : records) recordDict->Set(record.Key(), record);
}

}  // namespace game::PVLibraryTarnAssetBundle::LoadChecker
