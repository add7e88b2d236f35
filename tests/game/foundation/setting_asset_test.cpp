#include "game/foundation/setting_asset.h"

#include <gtest/gtest.h>

#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"

using namespace game;

TEST(SettingAsset, IsReadOnceAndCanBeOverridden) {
    // A reader of its own, so that no other test has read already.
    struct Reader final : IScriptableObjectReader<Reader, SettingAsset> {
        std::string_view ScriptableObjectAssetNameInResources() const override { return "SettingAsset"; }
        std::string_view SubGameScriptableObjectAssetNameInResources() const override {
            return "SubGameSettingAsset";
        }
    };
    TemporaryFolder package;
    Resources::Open(package.path);
    ErrorLines errors;
    EXPECT_EQ(Reader::ScriptableObject(), nullptr);
    EXPECT_EQ(errors.lines,
              std::vector<std::string>{"Resources 资源目录中无法找到 配置文件 -> SettingAsset"});
    Reader::ResetToStreamingAssetJson();

    package.Put("SettingAsset.settings", R"({"GameName": "Main"})");
    package.Put("SubGameSettingAsset.settings", R"({"GameName": "Sub", "BuildTime": "Monday"})");
    Resources::Open(package.path);
    const Ref<SettingAsset> settings = Reader::ScriptableObject();
    ASSERT_TRUE(settings);
    EXPECT_EQ(settings->GameName, "Sub");
    EXPECT_EQ(settings->Language, PVLanguage::English);

    const auto override = [&](std::string_view json) {
        package.Put("StreamingAssets/settingasset.json", json);
        Reader::ResetToStreamingAssetJson();
    };
    override(R"({"Language": 6, "CommandPostions": [1, 7], "channels": [{"channelType": 4, "appID": "x"}]})");
    EXPECT_EQ(settings->Language, PVLanguage::Chinese);
    EXPECT_EQ(settings->CommandPostions.at(1), RuntimeDebug::CommandPosEnum::Left);
    EXPECT_EQ(settings->BuildTime, "Monday");
    EXPECT_EQ(settings->GetCurrent(), nullptr);
    settings->DeployTarget = DeployTargetEnum::Wechat;
    EXPECT_EQ(settings->GetCurrent()->appID, "x");

    override(R"({"Language": )");
    EXPECT_EQ(settings->Language, PVLanguage::Chinese);
}

TEST(SettingAsset, KnowsItsAddressesAndNotice) {
    const Ref<SettingAsset> settings = new SettingAsset;
    EXPECT_EQ(settings->GetBaseUrl(), "///");
    EXPECT_EQ(settings->PingUrl(), "");
    settings->ResLoadFrom = SettingAsset::WebResLoadFrom::CDNServer;
    settings->CDNBaseUrl = "https://files.example:80/game";
    settings->BuildTime = "7";
    EXPECT_EQ(settings->GetBaseUrl(), "https://files.example:80/game//7/");
    EXPECT_EQ(settings->PingUrl(), "files.example");
    settings->DeployTarget = DeployTargetEnum::InstantGame;
    settings->InstantGameCDN = "cdn";
    EXPECT_EQ(settings->GetBaseUrl(), "cdn/CUS%252F");

    settings->code1 = "1", settings->code2 = "2", settings->code3 = "3";
    settings->code4 = "4", settings->code5 = "5", settings->code6 = "6";
    EXPECT_EQ(settings->GetCopyRightString(), "6 3 2\n1 4 5");
}
