#include <gmock/gmock.h>

#include "engine/base/value.h"
#include "engine/motion/tween.h"
#include "engine/screen/screen.h"
#include "game/bridge/pv_native.h"
#include "game/frame/buttons/global_event_block.h"
#include "game/promotion/interstitial_pic_panel.h"
#include "game/promotion/interstitial_video_panel.h"
#include "game/promotion/promote_manager.h"
#include "game/promotion/promote_ui_manager.h"
#include "tests/game/promotion/online_page.h"

using namespace engine;
using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class InterstitialTest : public OnlinePage {
 protected:
    InterstitialTest() {
        const auto hear = [this](const char* what) {
            return [this, what](const std::string& from) { heard.push_back(what + from); };
        };
        SceneObject* ear = SceneObject::Create("Ear");
        PVNative::Instance().OnInterstitialStart.Add(ear, hear("start "));
        PVNative::Instance().OnInterstitialClose.Add(ear, hear("close "));
    }

    bool IsLinkOpened() {
        const auto requests = host.TakeRequests();
        return std::ranges::find(requests, "1 https://example.org/kite") != requests.end();
    }
    // Opens the advert that the server has.
    template <class Panel>
    Panel* Open() {
        EXPECT_TRUE(Comes([] { return PromoteManager::Instance()->isInterstitialReady(); }));
        host.TakeRequests();
        EXPECT_TRUE(PromoteUIManager::ShowInterstitial());
        EXPECT_FALSE(PromoteUIManager::ShowInterstitial()) << "one is open";
        Wait(0.5);
        return Scenes::FindFirst<Panel>();
    }
    // What was reported, as "show kite.town Flying"; a picture has its address there.
    std::vector<std::string> Reports() {
        std::vector<std::string> all;
        for (const auto& request : server.requests()) {
            if (request.path != "/v2/promo") continue;
            const Value report = ReadJson(request.body);
            all.push_back(fmt::format("{} {} {}{}", report["actionType"].asText(),
                                      report["promoteAppId"].asText(), report["pictureId"].asText(),
                                      report["videoName"].asText()));
        }
        return all;
    }

    std::vector<std::string> heard;
};

}  // namespace

TEST_F(InterstitialTest, APictureIsTappedReportedAndClosed) {
    answers[adverts] =
        fmt::format(R"({{"act":1,"data":{{"appLink":"https://example.org/kite","appName":"Kite Town",
        "appId":"kite.town","materialType":"pic","linkType":"","appLaunchUrl":"","videoJumpDelay":0,
        "isVideoSkip":false,"materials":{{"pic":"{}"}}}}}})",
                    server.url("/picture.png"));
    I18N::targetLang(PVLanguage::Chinese);
    // What lies on top is what was drawn last.
    Screen::Open(ScreenKind::Offscreen, 1280, 720, "test");
    const Ref<InterstitialPicPanel> panel = Open<InterstitialPicPanel>();
    ASSERT_TRUE(panel);
    EXPECT_TRUE(panel->button_zh->object().activeInScene());
    EXPECT_FALSE(panel->button_en->object().activeInScene());
    EXPECT_TRUE(Comes([&] { return panel->image->texture->size() == Vec2(160, 90); }));

    // It outlives the page, whose end also ends all movement and keeps fingers off everything else.
    Scenes::CreateEmpty("next");
    GlobalEventBlock::instance()->panelImage().enabled(true);
    Wait(0.2);
    KillAllTweens();
    Tap(&panel->image->object());
    Wait(0.3);
    EXPECT_TRUE(IsLinkOpened());
    KillAllTweens();
    Wait(0.3);
    EXPECT_FALSE(panel);
    EXPECT_THAT(heard, ElementsAre("start crosspromote", "close crosspromote"));
    EXPECT_TRUE(Comes([&] { return Reports().size() == 2; }));
    const std::string picture = server.url("/picture.png");
    EXPECT_THAT(Reports(), ElementsAre("show kite.town " + picture, "click kite.town " + picture));
    Screen::Close();
}

TEST_F(InterstitialTest, AGameWithAFilmHasTwoPages) {
    answers[adverts] =
        fmt::format(R"({{"act":1,"data":{{"appLink":"https://example.org/kite","appName":"Kite Town",
        "appId":"kite.town","materialType":"vid","linkType":"","appLaunchUrl":"","videoJumpDelay":50,
        "isVideoSkip":false,"materials":{{"vid":"{0}/film.mp4","name":"Flying","pic":"{0}/picture.png",
        "desc":"Build a town"}}}}}})",
                    server.url(""));
    const Ref<InterstitialVideoPanel> panel = Open<InterstitialVideoPanel>();
    ASSERT_TRUE(panel);
    const Ref<VideoPlayPanel> first = panel->videoPanel;
    const Ref<FinalPanel> end = panel->finalPanel;
    EXPECT_EQ(first->gameName->text, "Kite Town");
    EXPECT_EQ(first->gameDesc->text, "Build a town");
    EXPECT_EQ(first->timeText->text, "50");
    EXPECT_TRUE(Comes([&] { return panel->bgImage->texture->size() == Vec2(160, 90); }));
    Tap(&first->playBtn->object());
    Wait(0.3);
    EXPECT_TRUE(IsLinkOpened());
    EXPECT_FALSE(first->skipBtn->object().active());

    Wait(50);
    EXPECT_FALSE(first->timeBtn->object().active());
    Tap(&first->skipBtn->object());
    Wait(0.3);
    EXPECT_FALSE(first->object().active());
    EXPECT_TRUE(end->object().active());
    EXPECT_EQ(end->gameName->text, "Kite Town");
    Tap(&end->playBtn->object());
    Wait(0.3);
    EXPECT_TRUE(IsLinkOpened());
    EXPECT_TRUE(Comes([&] { return Reports().size() == 1; }));
    EXPECT_THAT(Reports(), ElementsAre("click kite.town Flying"));

    Tap(&end->closeBtn->object());
    Wait(0.3);
    EXPECT_FALSE(panel);
    EXPECT_THAT(heard, ElementsAre("start crosspromote", "close crosspromote", "close crosspromote"));
}

TEST_F(InterstitialTest, WithoutOneOfOursTheHostShowsItsOwn) {
    host.TakeRequests();
    for (int i = 0; i < 20; i++) PromoteUIManager::ShowAds(PAVEN::QNAdUtils::LEVEL_PICTURE);
    const auto requests = host.TakeRequests();
    EXPECT_EQ(std::ranges::count(requests, "2000 3"), 20);
    EXPECT_THAT(heard, IsEmpty());
}
