/*
 * Lets timers run with a clock that moves one second per frame, ends the game in between and
 * checks that the time left was kept in the preferences. Later it writes damaged preferences by
 * hand and loads them.
 */
#include "game/spare/frame/helpers/online_timer_manager.h"

#include <gmock/gmock.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "engine/storage/preferences.h"
#include "tests/engine/temporary_folder.h"

using namespace game;

TEST(OnlineTimerManagerTest, CountsOnlyWhileTheGameRuns) {
    const TemporaryFolder folder;
    Preferences::Open(folder.path / "preferences.json");
    world::Reset();
    Clock::Step(1);
    // This is the function, not the manager: after a reset, timers() gives the new one, and
    // handlers have to be added again.
    const auto timers = OnlineTimerManager::instance;
    const std::string rewards = TimerName::OnlineRewards;

    timers()->AddTimer(rewards, 5);
    RunFrame();
    RunFrame();
    timers()->OnFocus(false);
    world::Reset();  // the game ends, and starts anew

    int updates = 0;
    std::string expired;
    timers()->onTimerUpdated.Add([&](const std::string&) { updates++; });
    timers()->onTimerExpired.Add([&](const std::string& name) {
        expired += name;
        timers()->AddTimer("Next", 100);
    });
    // Two of the five seconds had passed before the focus was lost; the time without the game
    // doesn't count.
    EXPECT_EQ(timers()->GetRemainingTime(rewards), 3);
    RunFrame();
    RunFrame();
    EXPECT_EQ(expired, "");
    for (int i = 0; i < 3; i++) RunFrame();
    EXPECT_EQ(expired, rewards);
    // Three updates are from the first timer and two from "Next", which was added while the first
    // expired.
    EXPECT_EQ(updates, 3 + 2);
    EXPECT_EQ(timers()->GetRemainingTime(rewards), 0);
    EXPECT_THAT(timers()->GetTimerNameList(), testing::ElementsAre(rewards, "Next"));

    Preferences::Set("OnlineTimerManager_TimerDict", R"({"A": "A,1,what", "B": "B,1,2.5,False"})");
    world::Reset();
    EXPECT_THAT(timers()->GetTimerNameList(), testing::ElementsAre("B")) << "what is damaged is left out";
    Clock::Step(0);
    world::Reset();
    Preferences::Open({});  // its folder goes
}
