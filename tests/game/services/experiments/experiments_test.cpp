#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/storage/preferences.h"
#include "game/bridge/pv_native_action.h"
#include "game/services/experiments/ab_test.h"
#include "game/services/experiments/ab_test_manager.h"
#include "game/services/experiments/remote_config.h"
#include "tests/game/bridge/scripted_host.h"

using namespace game;
using PAVEN::PVNativeAction;

namespace {

struct ExperimentsTest : testing::Test {
    ExperimentsTest() { Preferences::Open(""); }
    ~ExperimentsTest() override { Preferences::Open(""); }

    ScriptedHost host;
};

}  // namespace

TEST_F(ExperimentsTest, TheIdChoosesTheGroupOfNewPlayers) {
    struct Case {
        const char *id, *group, *version;
    };
    for (const auto& [id, group, version] : {Case{"kite-00000f", "b", "10112"},
                                             {"kite-0000f0", "a", "10111"},
                                             {"00f", "c", "10113"},
                                             {"kite-00zz0f", "c", "10113"}}) {
        Preferences::RemoveAll();
        host.answers[PVNativeAction::ACTION_RETSTR_GET_IDFA_ORIGINAL] = id;
        EXPECT_TRUE(ABTest::InitABTest());
        EXPECT_EQ(ABTest::GetABGroup(), group) << id;
        EXPECT_EQ(ABTest::GetConfVersion(), version) << id;
        EXPECT_FALSE(WasLogged(id));
    }
    ABTest::ForceSetAbTestGroup("x");
    ABTest::InitABTest();
    EXPECT_EQ(ABTest::GetABGroup(), "x");
    EXPECT_EQ(ABTest::GetConfVersion(), "");

    Preferences::RemoveAll();
    Preferences::Set("_SC_INSTALL", 1);
    host.answers[PVNativeAction::ACTION_RETSTR_GET_IDFA_ORIGINAL] = "kite-00000f";
    ABTest::InitABTest();
    EXPECT_EQ(ABTest::GetABGroup(), "c") << "who has played before";

    AbTestManager::Instance()->ForceSetAbTestGroup("7");
    EXPECT_EQ(Preferences::Text("ABTESTSIGN_1.0.0"), "7");
    EXPECT_EQ(AbTestManager::Instance()->confVersion(), "1000");
}

TEST_F(ExperimentsTest, RemoteValuesTellWhichGameNewPlayersHave) {
    struct Case {
        const char *unlocks, *timer, *version;
    };
    RemoteConfig::CheckNewUser();
    for (const auto& [unlocks, timer, version] : {Case{"false", "90", "1100"},
                                                  {"true", "90", "1101"},
                                                  {"true", "60", "1102"},
                                                  {"true", "soon", "1103"}}) {
        Preferences::Set("rmtcfg_unlock_scene", unlocks);
        Preferences::Set("rmtcfg_interstitial_timer", timer);
        EXPECT_EQ(RemoteConfig::GetConfVersion(), version);
    }
    Preferences::Set("rmtcfg_interstitial_timer", "90");
    Preferences::Set("_SC_INSTALL", 1);
    RemoteConfig::CheckNewUser();
    EXPECT_TRUE(RemoteConfig::IsNewUser()) << "found out once for all";
    Preferences::Remove("rmfcfg_newuser");
    RemoteConfig::CheckNewUser();
    EXPECT_EQ(RemoteConfig::GetConfVersion(), "1103");
}
