#include "engine/base/clock.h"

#include <thread>

#include <gtest/gtest.h>

using namespace engine;
using Seconds = std::chrono::duration<double>;

namespace {

struct ClockTest : testing::Test {
    ~ClockTest() override {
        Clock::Step(0);
        Clock::Reset();
    }

    static void RunFrames(int count) {
        for (int i = 0; i < count; i++) Clock::BeginFrame();
    }
};

}  // namespace

TEST_F(ClockTest, StepsMoveEveryClockAlike) {
    Clock::Reset();
    Clock::Step(1 / 60.0);
    const double real = Clock::RealNow();
    const auto date = Clock::Date();

    RunFrames(60);
    EXPECT_EQ(Clock::Frame(), 60);
    EXPECT_NEAR(Clock::Now(), 1, 1e-9);
    EXPECT_NEAR(Clock::UnscaledNow(), 1, 1e-9);
    EXPECT_NEAR(Clock::RealNow() - real, 1, 1e-9);
    EXPECT_NEAR(Seconds(Clock::Date() - date).count(), 1, 1e-6);
    EXPECT_FLOAT_EQ(Clock::Delta(), 1 / 60.f);

    std::this_thread::sleep_for(std::chrono::milliseconds(5));
    EXPECT_NEAR(Clock::RealNow() - real, 1, 1e-9) << "real time moved a stepped clock";
}

TEST_F(ClockTest, ScaleStretchesGameTimeOnly) {
    Clock::Reset();
    Clock::Step(0.25);
    Clock::Scale(3);
    RunFrames(2);
    EXPECT_DOUBLE_EQ(Clock::Now(), 1.5);
    Clock::Scale(0);
    RunFrames(2);
    EXPECT_DOUBLE_EQ(Clock::Now(), 1.5);
    EXPECT_EQ(Clock::Delta(), 0);
    EXPECT_DOUBLE_EQ(Clock::UnscaledNow(), 1);
    EXPECT_EQ(Clock::UnscaledDelta(), 0.25f);
}

TEST_F(ClockTest, SteppedTimeWaitsForWhatLoads) {
    Clock::Reset();
    Clock::Step(0.25);
    const double real = Clock::RealNow();
    {
        Clock::Loading picture, sound;
        RunFrames(10);
    }
    EXPECT_EQ(Clock::UnscaledNow(), 0);
    EXPECT_EQ(Clock::RealNow(), real);
    RunFrames(1);
    EXPECT_EQ(Clock::UnscaledNow(), 0.25);
    EXPECT_EQ(Clock::Frame(), 11);
}

TEST_F(ClockTest, AStallCountsAsAShortFrame) {
    Clock::Step(0);
    Clock::Reset();
    Clock::BeginFrame();
    const double before = Clock::Now();
    std::this_thread::sleep_for(std::chrono::milliseconds(300));
    Clock::BeginFrame();
    EXPECT_GT(Clock::Now(), before);
    EXPECT_LE(Clock::Now() - before, 0.11);
    EXPECT_GE(Clock::RealNow(), 0.3);
}
