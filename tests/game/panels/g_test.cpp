#include "game/panels/g.h"

#include <regex>

#include <gtest/gtest.h>

using game::Shell::G;

TEST(GTest, WritesTheDateWithoutZeros) {
    const std::string now = G::GetTimeString(), today = G::GetDateString();
    EXPECT_TRUE(std::regex_match(today, std::regex("20\\d\\d(-[1-9]\\d?){2}"))) << today;
    EXPECT_TRUE(std::regex_match(now, std::regex(today + "(-(0|[1-9]\\d?)){3}"))) << now;
}
