// The ways that a child takes through the game.
#include <sys/resource.h>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "tests/engine/app/program.h"

namespace {

class Roads : public Program {
 protected:
    // Of all programs run so far, the most that one has held in memory, in kilobytes.
    static long most() {
        rusage usage{};
        getrusage(RUSAGE_CHILDREN, &usage);
        return usage.ru_maxrss;
    }

    static std::string toEachRoomAndBack() {
        // On the first start, the bedroom comes before the map.
        std::string script = R"(
wait for StartBtn 10
tap StartBtn
wait for Home 10
tap Home
wait for Garden 10
# The first time, the view sweeps over the town.
wait 9
)";
        const std::pair<const char*, const char*> rooms[] = {{"BedRoom", "Bed"},
                                                             {"Garden", "Seagull"},
                                                             {"Party", "Stage_P005"},
                                                             {"PetRoom", "Slide"},
                                                             {"Magic", "Pot"}};
        for (const auto& [building, thing] : rooms)
            script +=
                fmt::format("tap {}\nwait for {} 10\nwait for Home 10\ntap Home\nwait for Party 10\nwait 2\n",
                            building, thing);
        return script + "tap Home\nwait for StartBtn 10\n";
    }

    void TapAnywhere(int seconds, const std::string& road = "wait for StartBtn 10\n") const {
        const std::string fingers = fmt::format(R"(
fingers 100 {}
# Whatever was begun is over soon, and the game can still be played.
wait 12
key escape
wait for MessageNo 2
tap MessageNo
wait 1
expect no object MessageNo
)",
                                                seconds);
        const Ended ended = Play(road + fingers);
        EXPECT_EQ(ended.code, 0) << ended.lastLine;
        // "Warning: failed: RightTop" only tells that somebody tapped the corners in the wrong order.
        EXPECT_THAT(ended.output, testing::Not(testing::ContainsRegex("[^:] failed: ")));
    }
};

}  // namespace

TEST_F(Roads, LeadToEachRoomAndBack) {
    const Ended ended = Play(toEachRoomAndBack() + "expect no log \"failed:\"\nexpect no log \"can't be\"\n");
    EXPECT_EQ(ended.code, 0) << ended.lastLine;
}

TEST_F(Roads, GoOnBehindAQuestion) {
    const Ended ended = Play(R"(
wait for StartBtn 10
tap StartBtn
wait 0.3
key escape
wait for MessageNo 1
wait for Bed 10
wait 1
tap MessageNo
wait 1
expect no object MessageNo
tap Home
wait for Garden 10
wait 2
)");
    EXPECT_EQ(ended.code, 0) << ended.lastLine;
}

TEST_F(Roads, ArePassedByAHundredFingersASecond) {
#if defined(__SANITIZE_ADDRESS__) || __has_feature(address_sanitizer)
    TapAnywhere(30);
#else
    // Long enough to have seen every page, also the one for painting, which needs the most.
    TapAnywhere(200, toEachRoomAndBack());
    const long before = most();
    TapAnywhere(450);
    // What loads at once makes some difference, and pictures once seen stay in memory.
    EXPECT_LT(most(), before * 1.3) << "it takes more and more memory";
#endif
}
