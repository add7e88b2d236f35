#include "game/foundation/ordered_dictionary.h"

#include <string>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace game;
using testing::ElementsAre;

namespace {

using Letters = OrderedDictionary<char, int>;

void Fill(Letters& letters, std::string_view keys) {
    for (char key : keys) letters.Add(key, key - 'a' + 1);
}

std::string Row(const Letters& letters) {
    std::string keys;
    for (const auto& [key, value] : letters) keys += key;
    return keys;
}

std::string Places(const Letters& letters) {
    std::string keys;
    for (char key : letters.Keys()) keys += key;
    return keys;
}

}  // namespace

TEST(OrderedDictionary, KeepsTheOrderOfWriting) {
    Letters letters;
    Fill(letters, "abc");
    letters.Set('b', 20);
    EXPECT_EQ(*letters.TryGetValue('a'), 1);
    EXPECT_EQ(Row(letters), "acb");
    EXPECT_EQ(letters['b'], 20);
    EXPECT_EQ(letters.Eldest()->first, 'a');
}

TEST(OrderedDictionary, PutsWhatIsLookedUpLast) {
    Letters letters(true);
    Fill(letters, "abc");
    letters.TryGetValue('c');
    EXPECT_EQ(Row(letters), "abc");
    letters.TryGetValue('a');
    EXPECT_TRUE(letters.ContainsKey('b'));
    EXPECT_EQ(Row(letters), "bca");
    EXPECT_EQ(letters['b'], 2);
    EXPECT_EQ(Row(letters), "cab");
}

TEST(OrderedDictionary, GivesANewEntryThePlaceThatWasFreedLast) {
    Letters letters(true);
    Fill(letters, "abc");
    letters.TryGetValue('a');
    letters.Set('c', 3);
    EXPECT_EQ(Row(letters), "bac");
    EXPECT_EQ(Places(letters), "abc");
    letters.Remove('a');
    letters.Remove('b');
    Fill(letters, "de");
    EXPECT_EQ(Row(letters), "cde");
    EXPECT_THAT(letters.Values(), ElementsAre(5, 4, 3));

    letters.Clear();
    EXPECT_EQ(letters.Count(), 0);
    EXPECT_EQ(letters.Eldest(), nullptr);
    Fill(letters, "xy");
    EXPECT_EQ(Places(letters), "xy");
}

TEST(OrderedDictionary, CanBeChangedWhileItIsWalked) {
    Letters letters;
    Fill(letters, "abcdef");
    std::string seen;
    for (const auto& [key, value] : letters) {
        seen += key;
        if (key == 'b') {
            for (char gone : {'b', 'c', 'd'}) letters.Remove(gone);
            letters.Add('x', 24);
        }
        if (key == 'e' && value != 0) letters.Set('e', 0);  // last now
    }
    EXPECT_EQ(seen, "abefxe");

    for (const auto& [key, value] : letters) letters.Remove(key);
    EXPECT_EQ(letters.Count(), 0);

    letters.Add('a', 1);
    for (const auto& [key, value] : letters) {
        letters.Clear();
        EXPECT_EQ(key, 'a');
    }
}

TEST(OrderedDictionary, FreesALongRow) {
    OrderedDictionary<int, int> numbers;
    constexpr int many = 200'000;
    for (int round = 0; round < 2; round++) {
        for (int i = 0; i < many; i++) numbers.Add(i, i);
        auto first = numbers.begin();
        for (int i = 0; i < many; i++) numbers.Remove(i);
        EXPECT_TRUE(++first == numbers.end());
    }
    for (int i = 0; i < many; i++) numbers.Add(i, i);
}

TEST(OrderedDictionary, RefusesWhatMakesNoSense) {
    Letters letters;
    Fill(letters, "ab");
    EXPECT_THROW(letters.Remove('x'), KeyNotFoundError);
    EXPECT_THROW(letters['x'], KeyNotFoundError);
    EXPECT_THROW(letters.Add('a', 5), DuplicateKeyError);
    EXPECT_EQ(Row(letters), "ab");
    EXPECT_EQ(letters['a'], 1);

    OrderedDictionary<const char*, std::optional<int>> texts;
    EXPECT_THROW(texts.Add(nullptr, 1), ArgumentNullError);
    EXPECT_THROW(texts.TryGetValue(nullptr), ArgumentNullError);
    const char* key = "a";
    texts.Set(key, 1);
    texts.Set(key, std::nullopt);
    EXPECT_EQ(texts.Count(), 0);
}

TEST(OrderedDictionary, CopiesByPlace) {
    Letters letters(true);
    Fill(letters, "abc");
    letters.TryGetValue('a');
    std::vector<std::pair<char, int>> array(5, {'-', 0});
    EXPECT_THROW(letters.CopyTo(array, 3), ArgumentError);
    EXPECT_THROW(letters.CopyTo(array, 6), ArgumentOutOfRangeError);
    EXPECT_THROW(letters.CopyTo(array, -1), ArgumentOutOfRangeError);
    letters.CopyTo(array, 1);
    std::string keys;
    for (const auto& [key, value] : array) keys += key;
    EXPECT_EQ(keys, "-abc-");
}
