/*
 * Adds four load records and checks that OnBeforeSerialize leaves one for each key: the three
 * plain "bed" loads become one with 1 + 1 + 1 = 3, while the "hd", "blue" variant stays apart.
 */
#include "game/spare/data/load_checker.h"

#include <gtest/gtest.h>

using namespace game::PVLibraryTarnAssetBundle;

TEST(LoadChecker, CountsLoadsOfOneKind) {
    using namespace LoadChecker;
    const Ref<AssetLoadRecordAsset> asset = new AssetLoadRecordAsset;
    for (int i = 0; i < 3; i++) asset->AddRecord({"bed", std::nullopt, 1});
    asset->AddRecord({"bed", {{"hd", "blue"}}, 1});
    asset->OnBeforeSerialize();
    ASSERT_EQ(asset->records.size(), 2);
    EXPECT_EQ(asset->records[0].Key(), "bed|default");
    EXPECT_EQ(asset->records[0].loadCount, 3);
    EXPECT_EQ(asset->records[1].Key(), "bed|hd_blue");
}
