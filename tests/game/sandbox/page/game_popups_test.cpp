#include "game/sandbox/page/game_popups.h"

#include <string>
#include <tuple>

#include <gtest/gtest.h>

#include "engine/animation/animator.h"
#include "engine/ui/text.h"
#include "game/bridge/pv_native_action.h"
#include "game/foundation/setting_asset.h"
#include "game/frame/pages/transtion.h"
#include "game/services/adverts/sc_source.h"
#include "tests/game/bridge/scripted_host.h"
#include "tests/game/popup_page.h"

using namespace engine;
using game::EInterstitialSource;
using game::SCSource;
using game::Transtion;
using game::UIPopupLogout;
using game::UIPopupLowMemory;
using game::UIPopupResetData;
using game::Framework::ControlManager;

namespace {

class GamePopupsTest : public PopupPage {
 protected:
    static void Tap(const char* name) { PopupPage::Tap(Scenes::Find(name)); }
    // What the hint says that is on the screen; empty without one.
    static std::string Hint() {
        const SceneObject* hint = Scenes::Find("UIViewTextHint");
        return hint ? hint->GetBelow<Text>()->text : "";
    }
};

}  // namespace

TEST_F(GamePopupsTest, ResettingTakesItsTimeAndSaysWhenItIsDone) {
    UIPopupResetData::instance()->Present(Transtion::UIPopupScaleIn);
    EXPECT_TRUE(ControlManager::isLocked());
    Wait(0.5);
    EXPECT_FALSE(ControlManager::isLocked());

    Tap("Reset");
    Wait(0.3);
    const SceneObject* hand = Scenes::Find("Clock/Long");
    const float before = hand->localRotation();
    Wait(1.5);
    EXPECT_NE(hand->localRotation(), before);
    EXPECT_TRUE(ControlManager::isLocked());
    EXPECT_TRUE(Scenes::Find("UIPopupResetData"));
    EXPECT_EQ(Hint(), "");

    Wait(1);
    EXPECT_FALSE(ControlManager::isLocked());
    EXPECT_FALSE(Scenes::Find("UIPopupResetData"));
    EXPECT_EQ(Hint(), "Everything is as good as new. Have fun!");
    Wait(2.7);
    EXPECT_EQ(Hint(), "") << "it goes by itself";
}

TEST_F(GamePopupsTest, WhoStaysKeepsAllAndSomeShopsShowAnAdvert) {
    ScriptedHost host;
    for (const char* channel : {"GOOGLE_PLAY", "HONOR"}) {
        host.answers[game::PAVEN::PVNativeAction::_ACTION_RETSTR_GET_PAVEN_CHANNEL_NAME] = channel;
        SCSource::interstitialSource = EInterstitialSource::Play;
        UIPopupResetData::instance()->Present(Transtion::UIPopupScaleIn);
        Wait(0.5);
        Tap("Close");
        Wait(0.6);
        EXPECT_FALSE(Scenes::Find("UIPopupResetData"));
        EXPECT_EQ(Hint(), "");
        EXPECT_EQ(SCSource::interstitialSource == EInterstitialSource::CloseReset,
                  std::string_view(channel) == "HONOR");
    }
}

TEST_F(GamePopupsTest, OneShopKnowsTheGameByAnotherName) {
    ScriptedHost host;
    host.answers[game::PAVEN::PVNativeAction::_ACTION_RETSTR_GET_PAVEN_CHANNEL_NAME] = "HUAWEI_GAME";
    const std::tuple<game::PVLanguage, const char*, const char*> languages[] = {
        {game::PVLanguage::English, "HintText/Text@en", "Kite Tale World"},
        {game::PVLanguage::Chinese, "HintText/Text@cn", "风筝物语世界"}};
    for (const auto& [language, text, name] : languages) {
        game::SettingReader::ScriptableObject()->Language = language;
        UIPopupResetData::instance()->Present();
        Wait(0.2);
        EXPECT_NE(Scenes::Find(text)->Get<Text>()->text.find(name), std::string::npos);
        UIPopupResetData::instance()->Dismiss();
        Wait(0.2);
    }
    game::SettingReader::ScriptableObject()->Language = game::PVLanguage::English;
}

TEST_F(GamePopupsTest, TheOthersLeaveWhenTheyAreAnswered) {
    UIPopupLowMemory::instance()->Present(Transtion::UIPopupScaleIn);
    Wait(0.5);
    Tap("Confirm");
    Wait(0.6);
    EXPECT_FALSE(Scenes::Find("UIPopupLowMemory"));

    UIPopupLogout::instance()->Present(Transtion::UIPopupScaleIn);
    Wait(0.5);
    Tap("Reset");
    Wait(1);
    EXPECT_FALSE(Scenes::Find("UIPopupLogout"));
    EXPECT_EQ(Hint(), "All tidied up. See you again soon!");
}
