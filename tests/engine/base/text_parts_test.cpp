#include "engine/base/text_parts.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace engine;
using testing::ElementsAre;

TEST(TextPartsTest, KeepsEmptyPartsWhenItSplits) {
    EXPECT_THAT(Split("a||b|", "|"), ElementsAre("a", "", "b", ""));
    EXPECT_THAT(Split("a||b|", "||"), ElementsAre("a", "b|"));
    EXPECT_THAT(Split("", "|"), ElementsAre(""));
}

TEST(TextPartsTest, TakesOnePartAfterTheOther) {
    std::string_view text = "key=a=b";
    EXPECT_EQ(TakeUntil(text, "="), "key");
    EXPECT_EQ(TakeUntil(text, ";"), "a=b");
    EXPECT_EQ(text, "");
}

TEST(TextPartsTest, ReplacesNothingInWhatItPutIn) {
    EXPECT_EQ(ReplaceAll("Kite, Kite", "Kite", "Kite Kite"), "Kite Kite, Kite Kite");
    EXPECT_EQ(ReplaceAll("a///b", "//", "/"), "a//b");
}
