#include "game/bridge/pv_native.h"

#include <functional>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/clock.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/storage/preferences.h"
#include "game/bridge/pv_language.h"
#include "game/bridge/pv_native_android.h"
#include "game/bridge/pv_native_h5.h"
#include "game/bridge/pv_native_ios.h"
#include "game/bridge/qn_application.h"
#include "game/bridge/qn_channel_utils.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"
#include "tests/game/bridge/scripted_host.h"

using namespace engine;
using namespace game;
using namespace game::PAVEN;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class PVNativeTest : public testing::Test {
 protected:
    PVNativeTest() {
        world::Reset();
        Preferences::Open(folder.path / "preferences.json");
    }
    ~PVNativeTest() override {
        world::Reset();
        Preferences::Open({});  // its folder goes
    }

    // Remembers all answers that reach it, as "tag value".
    INative::Callback Hear() {
        return
            [this](int tag, const std::string& value) { heard.push_back(std::to_string(tag) + " " + value); };
    }

    TemporaryFolder folder;
    ScriptedHost host;
    PVNative_Android native;
    std::vector<std::string> heard;
    ErrorLines errors;
};

// Listens for what the host can call, and for what it can't.
struct BroadcastEar final : Component {
    std::string heard;
    void OnPauseAsked(std::string text) { heard += text; }
    void Secret(std::string text) { heard += "secret " + text; }
    FIELDS(OnPauseAsked)
};
COMPONENT(BroadcastEar, "Test.BroadcastEar");

TEST_F(PVNativeTest, PacksRequestsAsTheHostReadsThem) {
    native.Start("package");
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[&] { native.OpenURL("http://a", true); }, "1 http://a|||1"},
        {[&] { native.OpenURL("http://a"); }, "1 http://a"},
        {[&] { native.SendEMail("to", "about", "text", ""); }, "2 to|about|text|"},
        {[&] { native.ShowMessageBox("title", "text"); }, "7 title|text"},
        {[&] { native.SharePhoto("photo", "text", "id"); }, "8 id|photo|text"},
        {[&] { native.ShowBanner("id", '5', -2, 10); }, "12 5,-2,10,0,0,id,0,0"},
        {[&] { native.ShowMoreGameButton(1, 2, 3, 4, "app", "url", '1', true); }, "19 1,2,3,4,1,app,url,1"},
        {[&] { native.UpdateMoreGameData("app"); }, "21 ,0,app"},
        {[&] { native.PromptForRating("", "", "url", false); }, "23 ,,url,0"},
        {[&] { native.ShowARCamera(4, "top", true, false, true, false, nullptr, true, "more"); },
         "30 top|1|0|1|0|1|more"},
        {[&] { native.ShowInterstitial(); }, "31 0"},
        {[&] {
             native.UmengEvent("id", {"a", "b"});
         },
         "43 id,a,b"},
        {[&] { native.AddLocalNotification("hi", 86400, false, "x.mp3"); }, "50 hi|86400|0|x.mp3"},
        {[&] { native.GameCenterSubmitScore(5'000'000'000, "high"); }, "61 5000000000,high"},
        {[&] { native.GameCenterSubmitAchievement(12.5f, "high"); }, "62 12.50,high"},
        {[&] { native.ShowFeedList(1, 2.5f, 3, 4); }, "139 1.00|||2.50|||3.00|||4.00"},
    };
    for (const auto& [call, request] : cases) {
        call();
        EXPECT_THAT(host.TakeRequests(), ElementsAre(request));
    }
}

TEST_F(PVNativeTest, AnAnswerReachesWhoAskedLastAndOnlyOnce) {
    native.ShowMessageBoxYesNo("first", 4, [](int, const std::string&) { FAIL(); });
    native.ShowMessageBoxYesNo("second", 5, Hear());
    for (int time = 0; time < 2; time++) native.Native_Callback("5#$#Y#$#3");
    EXPECT_THAT(heard, ElementsAre("5 Y"));
}

TEST_F(PVNativeTest, WhatIsNoAnswerIsLeftAlone) {
    native.ShowMessageBoxYesNo("question", 5, Hear());
    for (const char* text : {"", "5#$#Y", "5#$#Y#$#3#$#", "5#$#Y#$#N#$#3"}) native.Native_Callback(text);
    EXPECT_THAT(errors.lines, IsEmpty());
    for (const char* text : {"x#$#Y#$#3", "5#$#Y#$#", "5#$##$#122"}) native.Native_Callback(text);
    EXPECT_EQ(errors.lines.size(), 3u);
    EXPECT_THAT(heard, IsEmpty());
    native.Native_Callback("5#$#Y#$#3");
    EXPECT_THAT(heard, ElementsAre("5 Y"));
}

TEST_F(PVNativeTest, AnswersWithoutARequestGoToTheExtraHookAndTheLastCallback) {
    native.CallAction_Void_Callback(30, 1, "", Hear());
    native.handleMessageExtra = [&](int action, const std::string& message) {
        heard.push_back(std::to_string(action) + " extra " + message);
    };
    native.Native_Callback("-1#$#hello#$#-1");
    EXPECT_THAT(heard, ElementsAre("-1 extra -1#$#hello#$#-1", "-1 hello"));
}

TEST_F(PVNativeTest, TellsOfAdverts) {
    native.OnInterstitialStart.Add([&](const std::string& from) { heard.push_back("start " + from); });
    native.OnAdsClick.Add(
        [&](int kind, const std::string& text) { heard.push_back(std::to_string(kind) + " click " + text); });
    native.OnAdRevenue.Add(
        [&](int kind, double, const std::string& currency, const std::string& network, const std::string&) {
            heard.push_back(std::to_string(kind) + currency + network);
        });
    for (const char* answer :
         {"0#$#crosspromote#$#119", "0#$#3abc#$#122", "0#$#3#$#122",
          R"(0#$#{"adFormat": 2, "adRevenue": 0.5, "adCurrency": "USD", "adNetwork": "Net"}#$#188)"})
        native.Native_Callback(answer);
    EXPECT_THAT(heard, ElementsAre("start crosspromote", "3 click abc", "3 click ", "2USDNet"));
    EXPECT_THAT(errors.lines, IsEmpty());
    native.Native_Callback("0#$#{#$#188");
    EXPECT_EQ(errors.lines.size(), 1u);
}

TEST_F(PVNativeTest, AVideoUnlocksWhatItWasShownFor) {
    native.ShowRewardedVideo("hat", true);
    EXPECT_THAT(host.TakeRequests(), ElementsAre("51 hat"));
    native.Native_Callback("0#$##$#53");
    EXPECT_TRUE(native.IsRewardItemUnlocked("hat"));

    std::vector<int> reasons;
    native.OnRewardedVideoNotReady.Add([&](int reason) { reasons.push_back(reason); });
    native.ShowRewardedVideo("shoes", true);
    EXPECT_EQ(reasons.size(), 1u);
    EXPECT_EQ(native.GetLastRewardedVideoLockKey(), "hat");
}

TEST_F(PVNativeTest, TheHostCallsOnlyWhatIsListed) {
    auto* ear = SceneObject::Create("Ear")->Add<BroadcastEar>();
    SceneObject* asleep = SceneObject::Create("Asleep");
    auto* deaf = asleep->Add<BroadcastEar>();
    asleep->active(false);
    for (const char* value : {"OnPauseAsked,1,2", "OnPauseAsked", "Secret,3", "OnDestroy,"})
        native.Native_Callback(std::string("0#$#") + value + "#$#56");
    EXPECT_EQ(ear->heard, "1,2");
    EXPECT_EQ(deaf->heard, "");
}

TEST_F(PVNativeTest, KnowsTheLanguageHoweverTheHostSpellsIt) {
    const std::pair<const char*, PVLanguage> cases[] = {
        {"zh_CN", PVLanguage::ChineseSimplified},
        {"zh-Hans-US", PVLanguage::ChineseSimplified},
        {"zh-TW", PVLanguage::ChineseTraditional},
        {"zh", PVLanguage::ChineseTraditional},
        {"EN-us", PVLanguage::English},
        {"pt-BR", PVLanguage::Portuguese},
        {"nl", PVLanguage::English},
        {"unknown", PVLanguage::English},
        {"", PVLanguage::English},
    };
    for (const auto& [code, language] : cases) {
        host.answers[113] = code;
        EXPECT_EQ(native.GetPVSystemLanguage(), language) << code;
    }
    host.answers[1402] = "chinese";
    EXPECT_EQ(QNChannelUtils::GetLanguageByChannel(), PVLanguage::Chinese);
    EXPECT_EQ(host.calls.back().type, "com.paven.jni.ChannelUtils");
}

TEST_F(PVNativeTest, TheFirstRunLastsUntilTheSecondStart) {
    EXPECT_TRUE(native.IsFirstRunAfterInstall());
    native.Start("package");
    EXPECT_TRUE(native.IsFirstRunAfterInstall());
    native.Start("package");
    EXPECT_FALSE(native.IsFirstRunAfterInstall());
}

TEST_F(PVNativeTest, QuickTapsCountOnce) {
    Clock::Step(1);
    const auto tap = [] { return PVNative::CanClick("tap test", 3); };
    EXPECT_TRUE(tap());
    Clock::BeginFrame();
    EXPECT_FALSE(tap());
    for (int second = 0; second < 3; second++) Clock::BeginFrame();
    EXPECT_TRUE(tap());
    Clock::Step(0);
}

TEST_F(PVNativeTest, OtherPlatformsAnswerForThemselves) {
    PVNative_IOS ios;
    EXPECT_EQ(ios.GetChannelName(), "APP_STORE");
    EXPECT_EQ(ios.GetBannerRealSize('4'), Vec2(728, 90));
    EXPECT_EQ(ios.GetBannerRealSize('5'), Vec2(0, 0));

    PVNative_H5 web;
    const std::string id = web.GetDeviceUID();
    EXPECT_EQ(id.size(), 36u);
    EXPECT_EQ(PVNative_H5().GetDeviceUID(), id);
    EXPECT_EQ(web.GetDeviceType(), "unknown");
    PVNative_H5::WebGL_Platform = "browser";
    EXPECT_EQ(web.GetChannelName(), "PAVEN_H5");
    PVNative_H5::WebGL_Platform = "arcade";
    EXPECT_EQ(web.GetChannelName(), "ARCADE_H5");
}

TEST_F(PVNativeTest, ThereIsOneReceiver) {
    auto* first = SceneObject::Create("Receiver")->Add<QNApplication>();
    SceneObject* second = SceneObject::Create("Another");
    second->Add<QNApplication>();
    EXPECT_EQ(QNApplication::AppInstance(), first);
    EXPECT_EQ(first->object().name(), "_PVLibraryTarn_");
    EXPECT_TRUE(second->leaving());
    EXPECT_EQ(errors.lines.size(), 1u);

    std::vector<QNApplication::MoreGameEvent> events;
    first->onMoreGameEventCallback.Add([&](QNApplication::MoreGameEvent event) { events.push_back(event); });
    native.Native_Callback("0#$##$#69");
    EXPECT_THAT(events, ElementsAre(QNApplication::MoreGameEvent::Close));
}

}  // namespace
