/*
 * Checks how input that arrives at any time is handed out frame by frame. Presses, moves and
 * releases are collected until a latch turns them into the state of the next frame, which the
 * tests read as text or ask for by key. That state is shared by all tests, so each finger test
 * lets go of its fingers and runs frames until they are gone.
 */
#include "engine/input/fingers.h"

#include <gtest/gtest.h>

#include "engine/input/keys.h"

using namespace engine;

namespace {

constexpr FingerSource thumb{FingerSource::Touch, 700}, little{FingerSource::Touch, 3},
    mouse{FingerSource::Mouse, 0};

// The fingers of the next frame, like "0 down 5,5; 1 moved 8,2".
std::string NextFrame() {
    // Each call uses up one frame. A finger that went up is listed once more and is gone in the
    // next.
    Fingers::Latch();
    std::string text;
    for (const Finger& finger : Fingers::all())
        text += fmt::format("{}{}{}{}{} {},{}", text.empty() ? "" : "; ", finger.id,
                            finger.down ? " down" : "", finger.moved ? " moved" : "", finger.up ? " up" : "",
                            finger.position.x, finger.position.y);
    return text;
}

}  // namespace

TEST(Fingers, HaveTheLowestFreeNumbers) {
    Fingers::Press(thumb, {1, 1});
    Fingers::Press(little, {2, 2});
    EXPECT_EQ(NextFrame(), "0 down 1,1; 1 down 2,2");
    Fingers::Release(thumb);
    Fingers::Move(little, {3, 3});
    EXPECT_EQ(NextFrame(), "0 up 1,1; 1 moved 3,3");
    Fingers::Press(mouse, {4, 4});
    EXPECT_EQ(NextFrame(), "0 down 4,4; 1 3,3");
    // The place of the press stays, although the finger has moved to 3,3.
    EXPECT_EQ(Fingers::Find(1)->pressPosition, Vec2(2, 2));

    Fingers::Release(little);
    Fingers::Release(mouse);
    NextFrame();
    EXPECT_EQ(NextFrame(), "");
}

TEST(Fingers, ThatAreQuickerThanAFrameAreSeen) {
    for (int tap = 0; tap < 2; tap++) {
        Fingers::Press(thumb, {1, 1});
        Fingers::Move(thumb, {2, 2});
        Fingers::Release(thumb);
    }
    // A press and a release of one finger never share a frame: two taps within one frame take
    // four.
    EXPECT_EQ(NextFrame(), "0 down 1,1");
    EXPECT_EQ(NextFrame(), "0 moved up 2,2");
    EXPECT_EQ(NextFrame(), "0 down 1,1");
    EXPECT_EQ(NextFrame(), "0 moved up 2,2");
    EXPECT_EQ(NextFrame(), "");
}

TEST(Fingers, ComeOneByOneWhenSeveralAreNotWanted) {
    Fingers::several(false);
    Fingers::Press(thumb, {1, 1});
    Fingers::Press(little, {2, 2});
    EXPECT_EQ(NextFrame(), "0 down 1,1");
    Fingers::Release(thumb);
    Fingers::Release(little);
    // The number 0 is free again once its release was seen.
    NextFrame();
    Fingers::Press(little, {3, 3});
    EXPECT_EQ(NextFrame(), "0 down 3,3");
    Fingers::several(true);
    Fingers::Release(little);
    NextFrame();
    NextFrame();
}

TEST(Keys, TellWhatHappenedSinceTheLastFrame) {
    Keys::Press("a");
    Keys::Latch();
    EXPECT_TRUE(Keys::Pressed("a") && Keys::Held("a"));
    Keys::Press("a");  // a held key repeats itself
    Keys::Latch();
    EXPECT_TRUE(!Keys::Pressed("a") && Keys::Held("a") && !Keys::Released("a"));
    Keys::Release("a");
    Keys::Latch();
    EXPECT_TRUE(Keys::Released("a") && !Keys::Held("a"));
}
