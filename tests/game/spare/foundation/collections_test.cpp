/*
 * Tests three dictionaries that can be searched from both sides. Each keeps two views of the same
 * pairs, and the tests change one side and then look at the other, where nothing stale may remain.
 * Keys and values have different types, and the argument's type picks the side.
 */
#include <string>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/spare/foundation/bidirectional_dictionary.h"
#include "game/spare/foundation/multiple_keys_dictionary.h"
#include "game/spare/foundation/multiple_values_dictionary.h"

using namespace game;
using testing::ElementsAre;
using testing::Pointee;

TEST(BidirectionalDictionary, FindsFromBothSides) {
    BidirectionalDictionary<std::string, int> pairs;
    pairs.Add("a", 1);
    pairs.Add("b", 2);
    EXPECT_EQ(pairs["a"], 1);
    EXPECT_EQ(pairs[2], "b");
    // The value 1 is taken, so the whole Add fails and "c" is not left behind.
    EXPECT_THROW(pairs.Add("c", 1), DuplicateKeyError);
    EXPECT_EQ(pairs.TryGetValue("c"), nullptr);
    EXPECT_THROW(pairs[3], KeyNotFoundError);

    // Both old pairs go, as "a" held 1 and 2 belonged to "b"; only "a" with 2 remains.
    pairs.Set("a", 2);
    EXPECT_EQ(pairs.Count(), 1);
    EXPECT_EQ(pairs.TryGetValue(1), nullptr);
    EXPECT_EQ(pairs[2], "a");
    pairs.Remove(2);
    EXPECT_EQ(pairs.TryGetValue("a"), nullptr);
}

TEST(MultipleKeysDictionary, SharesValues) {
    MultipleKeysDictionary<std::string, int> dictionary;
    dictionary.Add("a", 1);
    dictionary.Add("b", 1);
    EXPECT_THAT(dictionary.Entry().at(1), ElementsAre("a", "b"));
    try {
        dictionary.Add("a", 2);
        // Reached only if Add did not throw; FAIL then leaves the test.
        FAIL();
    } catch (const InvalidOperationError& error) {
        EXPECT_STREQ(error.what(), "Already exists a key : a");
    }
    dictionary.Set("a", 2);
    EXPECT_EQ(dictionary.Count(), 2);
    EXPECT_THAT(dictionary.Entry().at(1), ElementsAre("b"));
    dictionary.Set("a", 3);
    EXPECT_EQ(dictionary.Count(), 2);
    dictionary.Remove("b");
    EXPECT_EQ(dictionary.Count(), 1);
    EXPECT_EQ(dictionary.TryGetValue("b"), nullptr);
    EXPECT_THAT(dictionary.TryGetValue("a"), Pointee(3));
}

TEST(MultipleValuesDictionary, KnowsBothSides) {
    MultipleValuesDictionary<int, std::string> dictionary;
    dictionary.Add(1, "x");
    dictionary.Add(2, "y");
    dictionary.Add(2, "x");
    EXPECT_THROW(dictionary.Add(2, "x"), InvalidOperationError);
    EXPECT_THAT(dictionary.TryGetValue("x"), Pointee(ElementsAre(1, 2)));
    EXPECT_THAT(dictionary.TryGetValue(2), Pointee(ElementsAre("y", "x")));
    dictionary.Remove(1);
    EXPECT_THAT(dictionary.TryGetValue("x"), Pointee(ElementsAre(2)));
    // Set replaces all keys of "y": 2 loses it and keeps "x", while 3 and 4 gain it.
    dictionary.Set("y", {3, 4});
    EXPECT_THAT(dictionary.TryGetValue(2), Pointee(ElementsAre("x")));
    dictionary.Remove("x");
    // "x" was the last value of 2, so the key goes as well, leaving 3 and 4.
    EXPECT_EQ(dictionary.TryGetValue(2), nullptr);
    EXPECT_EQ(dictionary.Count(), 2);
    // An empty set of values removes the key.
    dictionary.Set(3, {});
    EXPECT_THAT(dictionary.Keys(), ElementsAre(4));
}
