#include <string>

#include <gtest/gtest.h>

#include "tests/engine/app/program.h"

// The tools in the game itself.
class DeveloperTools : public Program {};

TEST_F(DeveloperTools, LeadToAnyPage) {
    place.Put("play.txt", R"(
wait for StartBtn 20
key f4
tap UIPopupLowMemory
wait for Confirm 5
wait 1
tap Confirm
wait 1
key f4
tap P004
wait 9
expect object HedgeLeft
key f4
tap FPS
wait 0.2
expect object [FPSCounter]
tap Home
wait 9
expect object [FPSCounter]
quit)");
    const Ended ended = Run("--developer --script play.txt");
    EXPECT_EQ(ended.code, 0) << ended.lastLine;
}

TEST_F(DeveloperTools, AreNotThereForChildren) {
    const Ended ended = Play(R"(
wait for StartBtn 20
press 1 10 10
press 2 20 10
press 3 30 10
press 4 40 10
key f4
wait 0.5
press 5 50 10
press 6 60 10
press 7 70 10
press 8 80 10
wait 0.5
expect no object [DebugButtons]
expect no object Daddy
expect no object DaddyPrefab
quit)");
    EXPECT_EQ(ended.code, 0) << ended.lastLine;
}
