#include "engine/animation/timeline.h"

#include <string>

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Timeline, FlowsThroughAllPointsAndNeverBeyondThem) {
    const Timeline<float> keys(ReadJson("[[0, 0], [1, 10], [2, 12], [3, 12], [4, -5]]"));
    EXPECT_FLOAT_EQ(keys.At(1), 10);
    EXPECT_FLOAT_EQ(keys.At(2), 12);
    EXPECT_FLOAT_EQ(keys.At(9), -5);
    float before = 0;
    for (float time = 0; time <= 3; time += 0.01f) {
        EXPECT_GE(keys.At(time), before - 1e-4f) << time;
        EXPECT_LE(keys.At(time), 12 + 1e-4f) << time;
        before = keys.At(time);
    }
    // It begins gently, and does not stop on its way.
    EXPECT_LT(keys.At(0.1f), 0.5f);
    EXPECT_GT(keys.At(1.1f) - keys.At(0.9f), 0.5f);
}

TEST(Timeline, GoesOnLinearlyOrInStepsWhenItsKeysSaySo) {
    const Timeline<Vec2> keys(ReadJson(R"([[0, 0, 8, "linear"], [1, 4, 0, "step"], [2, 6, 6]])"));
    EXPECT_EQ(keys.At(0.25f), Vec2(1, 6));
    EXPECT_EQ(keys.At(1.99f), Vec2(4, 0));
    EXPECT_EQ(keys.At(2), Vec2(6, 6));

    const Timeline<Color> colors(ReadJson(R"([[0, "#000000", "linear"], [1, "#ff0000"]])"));
    EXPECT_FLOAT_EQ(colors.At(0.5f).r, 0.5f);
    EXPECT_FLOAT_EQ(colors.At(0.5f).a, 1);
}

TEST(Timeline, FlowsOnAcrossTheSeamOfWhatLoops) {
    const Value wave = ReadJson("[[0, 0], [1, 5], [3, -5], [4, 0]]");
    const auto steepnessAtEnd = [](const Timeline<float>& keys) {
        return (keys.At(4) - keys.At(3.99f)) / 0.01f;
    };
    const auto steepnessAtStart = [](const Timeline<float>& keys) {
        return (keys.At(0.01f) - keys.At(0)) / 0.01f;
    };
    const Timeline<float> looping(wave, 4), once(wave);
    EXPECT_NEAR(steepnessAtStart(looping), 5, 0.2f);
    EXPECT_NEAR(steepnessAtEnd(looping), 5, 0.2f);
    EXPECT_NEAR(steepnessAtStart(once), 0, 0.2f);
}

TEST(Timeline, StepsKnowNothingInBetween) {
    const Steps<std::string> steps(ReadJson(R"([[0.5, "Open"], [1, "Shut"]])"),
                                   [](const Value& value) { return value.asText(); });
    EXPECT_EQ(steps.At(0.4f), nullptr);
    EXPECT_EQ(*steps.At(0.99f), "Open");
    EXPECT_EQ(*steps.At(7), "Shut");
}

TEST(Timeline, RefusesWhatIsNone) {
    for (const char* wrong : {"[5]", "[[0]]", R"([["0", 1]])", "[[1, 0], [1, 2]]", "[[-1, 0]]",
                              R"([[0, 1, "bouncy"]])", R"([[0, "1"]])"})
        EXPECT_THROW(Timeline<float>(ReadJson(wrong)), std::runtime_error) << wrong;
    EXPECT_THROW(Timeline<Color>(ReadJson(R"([[0, "red"]])")), std::runtime_error);
}

}  // namespace
}  // namespace engine
