#include "game/panels/i18n.h"

#include <string>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/drawing/font.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "game/bridge/pv_native_action.h"
#include "game/foundation/setting_asset.h"
#include "game/panels/culture.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"
#include "tests/game/bridge/scripted_host.h"

using namespace engine;
using game::I18N;
using game::PVLanguage;

namespace {

// Leaves the language as it was.
struct I18NTest : testing::Test {
    I18NTest() {
        world::Reset();
        package.Put("SettingAsset.settings", "{}");
        Resources::Open(package.path);
        settings = game::SettingReader::ScriptableObject();
    }
    ~I18NTest() override {
        I18N::targetLang(PVLanguage::Unknown);
        settings->Language = PVLanguage::English;
        settings->PromoteGames.clear();
        world::Reset();
    }

    TemporaryFolder package;
    Ref<game::SettingAsset> settings;
};

}  // namespace

TEST_F(I18NTest, AWordIsReadInBothLanguages) {
    I18N::AddDataToDic(
        "TITLE=Old|||旧\r\n"
        "TITLE=Hello|||你好\r\n"
        "\n"
        "# NOTE=a|||b\n"
        " # NOTE=c|||d\n"
        "SUM=x=y|||z|||w\n"
        "SPACED = x|||y\n"
        "LINES=one\\ntwo|||一\\n二\n"
        "SAME=Kite");
    struct Case {
        const char *key, *en, *zh;
    };
    for (const auto& [key, en, zh] :
         {Case{"TITLE", "Hello", "你好"}, Case{" # NOTE", "c", "d"}, Case{"SUM", "x=y", "z"},
          Case{"SPACED ", " x", "y"}, Case{"LINES", "one\ntwo", "一\n二"}, Case{"SAME", "Kite", "Kite"}}) {
        I18N::targetLang(PVLanguage::French);
        EXPECT_EQ(I18N::Get(key), en);
        for (const PVLanguage chinese :
             {PVLanguage::Chinese, PVLanguage::ChineseSimplified, PVLanguage::ChineseTraditional}) {
            I18N::targetLang(chinese);
            EXPECT_EQ(I18N::Get(key), zh);
        }
    }
    ErrorLines errors;
    EXPECT_EQ(I18N::Get("SPACED"), "");
    EXPECT_EQ(I18N::Get("# NOTE"), "");
    EXPECT_THAT(errors.lines, testing::ElementsAre("No text for :SPACED", "No text for :# NOTE"));
}

TEST_F(I18NTest, OnlyTextsForTheOwnShopTellOfOtherGames) {
    settings->PromoteGames = {{"OPPO_a", "old"}, {"huawei_b", "b"}, {"oppo_A", "new"}};
    ScriptedHost host;
    const auto pick = [&](const char* channel) {
        host.answers[game::PAVEN::PVNativeAction::_ACTION_RETSTR_GET_PAVEN_CHANNEL_NAME] = channel;
        const auto found = I18N::GetRandomPromoteGame();
        return found ? found->value : "none";
    };
    EXPECT_EQ(pick("OPPO"), "new");
    EXPECT_EQ(pick("HUAWEI"), "b");
    EXPECT_EQ(pick("VIVO"), "none");
}

TEST_F(I18NTest, TextsAndPicturesOfTheInterfaceFollowTheLanguage) {
    SceneObject* sign = SceneObject::Create("Sign");
    auto& text = *sign->Add<game::CultureText>();
    text.defaultLangStr = {.text = "Kite"};
    text.otherLangStrs = {{.langKey = "chinese", .text = "风筝", .offset = {0, 5}}};
    text.originalPos = {3, 4};
    struct Case {
        PVLanguage language;
        const char* text;
        Vec2 place;
    };
    for (const auto& [language, expected, place] :
         {Case{PVLanguage::English, "Kite", {3, 4}}, Case{PVLanguage::Chinese, "风筝", {3, 9}},
          Case{PVLanguage::French, "Kite", {3, 4}}}) {
        settings->Language = language;
        text.OnLanguageSwitched();
        EXPECT_EQ(sign->Get<Text>()->text, expected);
        EXPECT_EQ(UiRect::Of(*sign).position(), place);
    }
}
