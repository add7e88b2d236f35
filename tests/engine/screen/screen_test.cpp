// Windows whose shape is not the game's.
#include "engine/screen/screen.h"

#include <limits>

#include <gtest/gtest.h>

using namespace engine;

TEST(Screen, KeepsToTheMiddleOfAWindowThatIsTooNarrowOrTooWide) {
    Screen::LimitShape(4 / 3.f, 4);
    Screen::Open(ScreenKind::Offscreen, 720, 1280, "test");
    EXPECT_EQ(Screen::size(), Vec2(720, 540));
    EXPECT_EQ(Screen::PixelAt({0.5f, 0.5f}), Vec2(360, 270));
    EXPECT_EQ(Screen::PixelAt({1, 0}), Vec2(720, -370));
    Screen::Open(ScreenKind::Offscreen, 1000, 100, "test");
    EXPECT_EQ(Screen::size(), Vec2(400, 100));
    EXPECT_EQ(Screen::PixelAt({0, 1}), Vec2(-300, 100));
    // What lies a pixel further is no longer drawn.
    Screen::LimitShape(4 / 3.f, 40 / 9.f);
    Screen::Open(ScreenKind::Offscreen, 3888, 864, "test");
    EXPECT_EQ(Screen::size(), Vec2(3840, 864));
    Screen::Close();
    Screen::LimitShape(0, std::numeric_limits<float>::infinity());
}
