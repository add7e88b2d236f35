#include "game/services/sc_utils.h"

#include "engine/app/app.h"
#include "engine/base/log.h"
#include "game/bridge/pv_native.h"
#include "game/bridge/server_addresses.h"
#include "tests/game/services/analytics/statistics_server.h"

using namespace game;

namespace {

class SCUtilsTest : public StatisticsServer {
 protected:
    ~SCUtilsTest() override { OnLog().Remove(listens_); }

    // In this test, whatever others had logged before.
    bool IsLogged(std::string_view text) const { return log_.find(text) != log_.npos; }

 private:
    std::string log_;
    const ListenerToken listens_ = OnLog().Add([this](LogKind, std::string_view line) { log_ += line; });
};

}  // namespace

TEST_F(SCUtilsTest, ClocksStandStillInPausesAndAdverts) {
    SCUtils& clocks = *SCUtils::Instance();
    PVNative& native = PVNative::Instance();
    const float before = clocks.TotalPlayTime();
    clocks.ResetPagePlayTime();
    clocks.StartPage("P001", "");
    clocks.StartMiniGame("puzzle");
    Pass(2.5);
    clocks.StartPage("P003", "P001");
    Pass(4);
    world::TellPause(true);
    Pass(100);
    world::TellPause(false);
    Pass(2.5);
    native.OnInterstitialStart("");
    Pass(30);
    native.OnInterstitialClose("");
    Pass(1.5);
    clocks.SettlePagePlayTime();
    clocks.SettleMiniGamePlayTime();
    EXPECT_NEAR(clocks.GetPagePlayTime("P001"), 2.5, 0.1);
    EXPECT_NEAR(clocks.GetPagePlayTime("P003"), 8, 0.1);
    EXPECT_EQ(clocks.GetPagePlayTime("P004"), 0);
    EXPECT_EQ(clocks.GetPagePlayTimeDictString().substr(0, 8), "{P001:2,");
    EXPECT_NEAR(clocks.miniGamePlayTime(), 10.5, 0.2);
    EXPECT_NEAR(clocks.TotalPlayTime() - before, 9, 0.1) << "only whole seconds count between two pauses";
    Pass(5.5);
    End();
    Begin();
    EXPECT_NEAR(SCUtils::Instance()->TotalPlayTime() - before, 14, 0.1)
        << "also the last ones before the end";
}

TEST_F(SCUtilsTest, OneShopAsksWhereTheDeviceIsUntilItIsTold) {
    ServerAddresses::Instance().regionCheck = server.url("");
    answer = "2";
    status = 500;
    SCUtils::Instance()->StartCheckMainlandIP4GooglePlay();
    Pass(1);
    EXPECT_TRUE(server.requests().empty()) << "another shop";

    host.answers[Action::_ACTION_RETSTR_GET_PAVEN_CHANNEL_NAME] = "GOOGLE_PLAY";
    SCUtils::Instance()->StartCheckMainlandIP4GooglePlay();
    ASSERT_TRUE(Comes([&] { return IsLogged("Mainland IP Checker Failed"); }));
    Pass(28);
    EXPECT_EQ(server.requests().size(), 1u);
    status = 200;
    Pass(3);
    ASSERT_TRUE(Comes([&] { return IsLogged("CheckMainlandIP4_Quit1"); }));
    EXPECT_EQ(server.requests()[1].path, "/cn");
    EXPECT_FALSE(IsLogged("CheckMainlandIP4_Quit2"));
    PVNative::Instance().Native_Callback("-1#$#O#$#7");
    EXPECT_TRUE(IsLogged("CheckMainlandIP4_Quit2"));
    EXPECT_TRUE(App::quitting());
    ServerAddresses::Instance().regionCheck = "";
}
