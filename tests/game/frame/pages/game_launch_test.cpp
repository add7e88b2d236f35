#include "game/frame/pages/game_launch.h"

#include <algorithm>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "engine/ui/slider.h"
#include "game/bridge/pv_native.h"
#include "game/bridge/qn_application.h"
#include "game/data/logger.h"
#include "game/foundation/setting_asset.h"
#include "game/foundation/singletons.h"
#include "game/frame/pages/function.h"
#include "tests/engine/temporary_folder.h"
#include "tests/game/bridge/scripted_host.h"

using namespace game;
using Action = PAVEN::PVNativeAction;

namespace {

// The launch scene of the game, with a host that answers as it is told.
class GameLaunchTest : public testing::Test {
 protected:
    GameLaunchTest() {
        world::Reset();
        Initializer::InitLoader();
        DataFolder::Open(folder.path);
        Preferences::Open(folder.path / "preferences.json");
        Resources::Open(getenv("KITE_PACKAGE_DIR"));
        Clock::Step(1 / 60.0);
    }
    ~GameLaunchTest() override {
        Reaches([] { return !Function::isLoading(); });  // the next test has a way of its own
        world::Reset();
        Preferences::Open({});  // its folder goes
        Clock::Step(0);
        LogSwitch(true);
        PVLibraryTarnAssetBundle::Logger::ErrorCode = PVLibraryTarnAssetBundle::ErrorCode::None;
    }

    // Runs frames, for ten seconds at most, and says whether it came true.
    static bool Reaches(const std::function<bool()>& goal) {
        for (int frame = 0; frame < 600 && !goal(); frame++) RunFrame();
        return goal();
    }

    // Waits for a question and answers it.
    void Answer(const std::string& question, const char* answer) {
        const auto isAsked = [&] {
            return std::ranges::any_of(host.calls, [&](const auto& call) { return call.param == question; });
        };
        ASSERT_TRUE(Reaches(isAsked)) << question;
        EXPECT_FALSE(Function::isLoading());
        PAVEN::Host::Answer(0, answer, Action::ACTION_VOID_CALLBACK_DIALOG_YESNO);
    }

    TemporaryFolder folder;
    ScriptedHost host;
};

}  // namespace

TEST_F(GameLaunchTest, GoesOnWithoutBundles) {
    host.answers[Action::_ACTION_RETSTR_GET_PAVEN_CHANNEL_NAME] = "A shop that nobody knows";
    PVLibraryTarnAssetBundle::Logger::ErrorCode = PVLibraryTarnAssetBundle::ErrorCode::NotFound;
    Scenes::Load("Launch");
    Answer("错误|网络错误，是否重试？", "N");
    EXPECT_TRUE(Reaches(Function::isLoading));

    EXPECT_EQ(Scenes::FindFirst<Slider>()->value(), 1);
    EXPECT_TRUE(WasLogged("Null [A shop that nobody knows] channelInfo"));
    EXPECT_EQ(Scenes::FindAll<QNApplication>().size(), 1u);
    EXPECT_EQ(Preferences::Int("ClearCache_" + PVNative::Instance().GetThisAppVerName()), 1);
}

TEST_F(GameLaunchTest, AsksWhetherToCheckTheRegionBeforeTheRelease) {
    host.answers[Action::_ACTION_RETSTR_GET_PAVEN_CHANNEL_NAME] = "GOOGLE_PLAY";
    SettingReader::ScriptableObject()->IsStaging = true;
    Scenes::Load("Launch");
    Answer("检测国内IP|是否需要检测国内IP？", "N");
    EXPECT_TRUE(Reaches(Function::isLoading));
}
