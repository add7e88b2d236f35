#include "engine/base/random.h"

#include <climits>
#include <set>
#include <vector>

#include <gtest/gtest.h>

using namespace engine;

TEST(Random, GivesTheSameOnEveryMachine) {
    for (int run = 0; run < 2; run++) {
        Random::Seed(0);
        std::vector<int> numbers;
        for (int i = 0; i < 5; i++) numbers.push_back(Random::Int(0, 1000));
        EXPECT_EQ(numbers, (std::vector{883, 431, 26, 970, 106}));
    }
}

TEST(Random, StaysWithinItsBoundsAndReachesThem) {
    std::set<int> whole;
    float least = 10, most = -10;
    for (int i = 0; i < 10'000; i++) {
        whole.insert(Random::Int(-1, 2));
        float number = Random::Float(3, -2);
        least = std::min(least, number);
        most = std::max(most, number);
    }
    EXPECT_EQ(whole, (std::set{-1, 0, 1}));
    EXPECT_GE(least, -2);
    EXPECT_LT(least, -1.9f);
    EXPECT_LE(most, 3);
    EXPECT_GT(most, 2.9f);

    EXPECT_EQ(Random::Int(5, 5), 5);
    EXPECT_EQ(Random::Int(5, 1), 5);
    bool negative = false, positive = false;
    for (int i = 0; i < 100; i++) (Random::Int(INT_MIN, INT_MAX) < 0 ? negative : positive) = true;
    EXPECT_TRUE(negative && positive);
}
