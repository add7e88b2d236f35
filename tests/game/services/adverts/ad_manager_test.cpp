/*
 * Checks when an interstitial is asked for, what is reported about it, and how sound and picture
 * change while it plays. The tests walk between pages or call the manager, then play the part of
 * the host by calling the callbacks of PVNative themselves. Requests are counted in the list of
 * the fake host. Reports are read from the queue of delayed events, which keeps them because these
 * tests never allow sending. The channel is just an answer of the host, so a test can change it
 * midway.
 */
#include "game/services/adverts/ad_manager.h"

#include "engine/audio/listener.h"
#include "engine/drawing/camera.h"
#include "game/bridge/pv_native.h"
#include "game/foundation/data_page.h"
#include "game/foundation/notification_center.h"
#include "tests/game/services/analytics/statistics_server.h"

using namespace game;
using testing::ElementsAre;

namespace {

class AdManagerTest : public StatisticsServer {
 protected:
    AdManagerTest() {
        // Without this the queue would begin with an $install event, and Told would return it
        // among the adverts.
        Preferences::Set("_SC_INSTALL", 1);
        // A full queue takes no more events, so the limit is raised well above what a test
        // reports.
        settings.maxCacheEventCount = 1000;
        host.answers[Action::ACTION_RETSTR_INTERSTITIAL_READY] = "1";
        Channel("AMAZON");
        InitAD::Init();
    }
    ~AdManagerTest() override {
        // The settings, the volume, the page and the source are shared by all tests of the
        // process, so each is put back.
        settings.maxCacheEventCount = 50;
        Listener::volume = 1;
        DataPage::instance().EnterPage(PageNumber::None);
        SCSource::interstitialSource = EInterstitialSource::Loading;
    }

    void Channel(const char* name) { host.answers[Action::_ACTION_RETSTR_GET_PAVEN_CHANNEL_NAME] = name; }
    // How often the host was asked for an advert.
    int Asked() {
        // Taking the requests also empties the list, so each call counts what came since the one
        // before.
        const auto calls = host.TakeRequests();
        return static_cast<int>(std::ranges::count(calls, "31 0"));
    }
    // Leads from one page to another, long after the last advert.
    int Go(PageNumber from, PageNumber to) {
        // Without the reset, an advert closed shortly before would make the manager refuse with
        // "Cooldown".
        AdManager::Instance()->ResetTimeSinceLastCloseInterstitial();
        DataPage::instance().EnterPage(from);
        DataPage::instance().WillGotoPage(to);
        return Asked();
    }
    // "interstitial 3 1 NotReady ..." for each advert that was told since the last time.
    std::vector<std::string> Told() {
        std::vector<std::string> all;
        // told_ goes on where the last call stopped. This works as long as nothing is taken out of
        // the queue.
        for (const auto& events = KTASCHelper::Instance()->ReuseDelaySCEvents(); told_ < events.size();
             told_++) {
            all.push_back(events[told_]->action);
            // An empty value still adds its space, which is why an advert without a reason shows
            // two spaces in a row.
            for (const std::string& value : events[told_]->parameters) all.back() += " " + value;
        }
        return all;
    }

 private:
    size_t told_ = 0;
};

}  // namespace

TEST_F(AdManagerTest, EachChannelHasItsOwnPages) {
    using enum PageNumber;
    using Source = EInterstitialSource;
    EXPECT_EQ(Go(None, P001), 0);
    // The same step gives 0 and then 1, so these lines depend on their order.
    EXPECT_EQ(Go(P000, P001), 0) << "nobody sees one before the game was played";
    EXPECT_EQ(Go(P000, P001), 1);
    EXPECT_EQ(SCSource::interstitialSource, Source::Play);
    EXPECT_EQ(Go(P001, P003), 1);
    EXPECT_EQ(SCSource::interstitialSource, Source::Loading);

    // These two show one on the way back to P001 and none on the way to P003, unlike the channel
    // before.
    for (const char* channel : {"OPPO", "GOOGLE_PLAY"}) {
        Channel(channel);
        EXPECT_EQ(Go(P000, P003), 0);
        EXPECT_EQ(Go(P003, P001), 1);
    }
    Channel("APP_STORE");
    EXPECT_EQ(Go(P003, P001), 0) << "it asks first whether it may remind";
    Preferences::Set("P001_RegisterNotification", 1);
    EXPECT_EQ(Go(P003, P001), 1);
    PVNative::Instance().OnInterstitialClose("");

    // Posts that a list has opened and counts the adverts that this asks for.
    const auto open = [this](NotificationName::Name list) {
        AdManager::Instance()->ResetTimeSinceLastCloseInterstitial();
        Framework::NotificationCenter::Post(list, true);
        return Asked();
    };
    EXPECT_EQ(open(NotificationName::OnNpcListOpenChanged), 0);
    Channel("XYX233");
    EXPECT_EQ(open(NotificationName::OnNpcListOpenChanged), 1);
    EXPECT_EQ(SCSource::interstitialSource, Source::OpenNpcList);
    EXPECT_EQ(open(NotificationName::OnFacialListOpenChanged), 1);
    EXPECT_EQ(Go(P003, P001), 1);
    // Walking back set nothing new: Emoji is left from the list that opened before.
    EXPECT_EQ(SCSource::interstitialSource, Source::Emoji) << "the caller's own stays";
}

TEST_F(AdManagerTest, RefusesWithAReason) {
    AdManager& manager = *AdManager::Instance();
    PVNative& native = PVNative::Instance();
    // One obstacle at a time: first the network is gone while the host has an advert ready, then
    // the network is back but no advert is ready.
    IsNetworkReachable(false);
    manager.ShowInterstitial();
    IsNetworkReachable(true);
    host.answers[Action::ACTION_RETSTR_INTERSTITIAL_READY] = "0";
    manager.ShowInterstitial();
    host.answers[Action::ACTION_RETSTR_INTERSTITIAL_READY] = "1";
    EXPECT_EQ(Asked(), 0);
    manager.ShowInterstitial();
    EXPECT_EQ(Asked(), 1);
    native.OnInterstitialStart("");
    native.OnAdRevenue(2, 0.25, "USD", "somebody", "");
    native.OnInterstitialClose("");
    manager.ShowInterstitial();
    EXPECT_EQ(Asked(), 0);
    // Waits out the cooldown that made the call before fail.
    Pass(91);
    manager.ShowInterstitial();
    EXPECT_EQ(Asked(), 1);
    // Only refusals, the start and the revenue are told. The two granted requests and the close
    // add no line.
    EXPECT_THAT(Told(), ElementsAre("interstitial 3 1 NetworkNotReachable NotReachable",
                                    "interstitial 3 1 NotReady ReachableViaLocalAreaNetwork",
                                    "interstitial 1 1  ReachableViaLocalAreaNetwork",
                                    "interstitial 2 1  ReachableViaLocalAreaNetwork somebody 0.25",
                                    "interstitial 3 1 Cooldown ReachableViaLocalAreaNetwork"));

    native.OnRewardedVideoStart("hat", 0, "");
    native.OnRewardedVideoClose("hat", 0, "");
    // A close without this counts as UserCancel. With it, the unlock and the close together give
    // the one line with a 2. That line names "somebody" from the revenue above, but with an amount
    // of 0.
    native.SetRewardItemUnlocked("hat", true);
    native.OnRewardedVideoClose("hat", 0, "");
    // Two clicks, but a single line with a 4: one of the two kinds is not told.
    native.OnAdsClick(3, "");
    native.OnAdsClick(4, "");
    EXPECT_THAT(Told(), ElementsAre("rewardedVideo 1 0  ReachableViaLocalAreaNetwork",
                                    "rewardedVideo 3 0 UserCancel ReachableViaLocalAreaNetwork",
                                    "rewardedVideo 2 0  ReachableViaLocalAreaNetwork somebody 0",
                                    "rewardedVideo 4 0  ReachableViaLocalAreaNetwork"));
}

TEST_F(AdManagerTest, TheGameIsSilentAndDarkOnlyWhileOnePlays) {
    PVNative& native = PVNative::Instance();
    auto* camera = SceneObject::Create("Camera")->Add<Camera>();
    camera->layers = 5;
    Listener::volume = 0;
    native.OnInterstitialStart("");
    // With the channel of the fixture the picture stays on. Only after the change to APP_STORE
    // below does the camera lose its layers.
    EXPECT_EQ(camera->layers, 5u);
    native.OnInterstitialClose("");
    EXPECT_EQ(Listener::volume, 0) << "the child has the music off";

    Channel("APP_STORE");
    Listener::volume = 0.5f;
    AdManager::Instance()->ResetTimeSinceLastCloseInterstitial();
    AdManager::Instance()->ShowInterstitial();
    native.OnInterstitialStart("");
    // A start told twice must not take the silent and dark state for the one to restore, or the
    // close would bring back 0 instead of 5 layers and half the volume.
    native.OnInterstitialStart("");
    EXPECT_TRUE(AdManager::Instance()->isPlaying());
    EXPECT_EQ(camera->layers, 0u);
    EXPECT_EQ(Listener::volume, 0);
    native.OnInterstitialClose("");
    EXPECT_FALSE(AdManager::Instance()->isPlaying());
    EXPECT_EQ(camera->layers, 5u);
    EXPECT_EQ(Listener::volume, 0.5f);

    native.OnInterstitialStart("");
    // No close follows this start. After 89 seconds the advert still counts as playing, after 91
    // it is given up, and sound and picture return.
    Pass(89);
    EXPECT_TRUE(AdManager::Instance()->isPlaying());
    Pass(2);
    EXPECT_FALSE(AdManager::Instance()->isPlaying()) << "its end was never told";
    EXPECT_EQ(camera->layers, 5u);
    EXPECT_EQ(Listener::volume, 0.5f);
}
