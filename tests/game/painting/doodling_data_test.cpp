#include "game/painting/doodling_data.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "engine/storage/resources.h"
#include "game/foundation/lru_manager.h"
#include "game/painting/doodling_scene_info.h"
#include "tests/engine/temporary_folder.h"

using namespace game;

class PaintedDresses : public testing::Test {
 protected:
    PaintedDresses() {
        Resources::Open(folder.Put("package/SettingAsset.settings", "{}").parent_path());
        DataFolder::Open(folder.path);
        Preferences::Open(folder.path / "preferences.json");
        Restart();
    }
    ~PaintedDresses() override {
        Restart();
        Preferences::Open({});
    }
    static void Restart() {
        DoodlingData::Release();
        LRUManager::Release();
    }

    TemporaryFolder folder;
};

TEST_F(PaintedDresses, AreFoundAgain) {
    DoodlingDataInfo dress;
    dress.style = "Ball";
    dress.skirtPath = "/there/Skirt_icon.png";
    dress.bodyPath = "/old/home/P008_Doodling/Ball/3/Body_icon.png";
    dress.skirtOffset = {3, -0.5f};
    dress.skirtOriginSize = {400, 300};
    DoodlingData::Instance().UpdateDoodlingDataInfo("3", {});
    DoodlingData::Instance().UpdateDoodlingDataInfo("3", dress);
    Restart();
    const DoodlingDataInfo* found = DoodlingData::Instance().GetDoodlingDataInfo("3");
    ASSERT_TRUE(found);
    EXPECT_EQ(found->style, "Ball");
    EXPECT_EQ(found->skirtPath, "/there/Skirt_icon.png");
    EXPECT_EQ(found->bodyPath, folder.path / "P008_Doodling/Ball/3/Body_icon.png") << "the folder has moved";
    EXPECT_EQ(found->skirtOffset->yy, -0.5f);
    EXPECT_EQ(found->skirtOriginSize->width, 400);
    EXPECT_FALSE(found->armLOffset);
    EXPECT_FALSE(found->hasArms());
    EXPECT_FALSE(DoodlingData::Instance().GetDoodlingDataInfo("4"));
}

TEST_F(PaintedDresses, BeginAnewWhenTheirFileIsBroken) {
    folder.Put("P008_Doodling/DoodlingData.json", "{\"3\": ");
    EXPECT_FALSE(DoodlingData::Instance().GetDoodlingDataInfo("3"));
    EXPECT_TRUE(WasLogged("JsonTool:"));
    EXPECT_TRUE(std::filesystem::exists(folder.path / "P008_Doodling/DoodlingData.json.damaged"));
    DoodlingData::Instance().UpdateDoodlingDataInfo("1", {});
    Restart();
    EXPECT_TRUE(DoodlingData::Instance().GetDoodlingDataInfo("1"));
}

TEST_F(PaintedDresses, OutlastDamageOfTheirFile) {
    DoodlingData::Instance().UpdateDoodlingDataInfo("1", {});
    DoodlingData::Instance().UpdateDoodlingDataInfo("2", {});
    folder.Put("P008_Doodling/DoodlingData.json", "");
    Restart();
    EXPECT_TRUE(DoodlingData::Instance().GetDoodlingDataInfo("1"));
    DoodlingData::Instance().UpdateDoodlingDataInfo("3", {});
    Restart();
    EXPECT_TRUE(DoodlingData::Instance().GetDoodlingDataInfo("1"));
    EXPECT_TRUE(DoodlingData::Instance().GetDoodlingDataInfo("3"));
}

TEST_F(PaintedDresses, KeepTheirNumbersWhenPreferencesAreLost) {
    DoodlingData::Instance().UpdateDoodlingDataInfo("1", {});
    DoodlingData::Instance().UpdateDoodlingDataInfo("2", {});
    EXPECT_EQ(DoodlingSceneInfo::DressIndex(), 3);
}

TEST_F(PaintedDresses, WaitForTheirPlaceAlsoWhenTheGameIsKilledAtOnce) {
    DoodlingSceneInfo::NewDress(3);
    Preferences::Open(folder.path / "preferences.json");
    EXPECT_EQ(DoodlingSceneInfo::NewDress(), 3);
}
