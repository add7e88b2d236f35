/*
 * Tests BetterList, which keeps its items in the first size slots of a buffer that may be longer.
 * The tests cover edits at odd positions, range checks, and the reuse of arrays that one list
 * gives up and another takes.
 */
#include "game/spare/foundation/better_list.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using game::PVFramework::BetterList;
using testing::ElementsAre;

namespace {

template <class T>
BetterList<T> ListOf(std::initializer_list<T> items) {
    BetterList<T> list;
    for (T item : items) list.Add(item);
    return list;
}

template <class T>
std::vector<T> Items(BetterList<T>& list) {
    // Copies only the slots in use; the rest of the buffer is spare.
    return {list.buffer.begin(), list.buffer.begin() + list.size};
}

}  // namespace

TEST(BetterList, ChangesLikeAnyList) {
    BetterList<int> list = ListOf({3, 1, 2});
    // Positions outside the list append: 3 1 2 becomes 3 1 2 9 8, and the 5 then goes in at 1.
    list.Insert(7, 9);
    list.Insert(-1, 8);
    list.Insert(1, 5);
    EXPECT_THAT(Items(list), ElementsAre(3, 5, 1, 2, 9, 8));
    EXPECT_TRUE(list.Remove(1));
    EXPECT_FALSE(list.Remove(1));
    // The list has five items by now, so position 5 is outside and nothing is removed.
    list.RemoveAt(5);
    EXPECT_EQ(list.Pop(), 8);
    // The index is checked against the buffer, not against size: slot 4, just emptied by Pop,
    // reads 0, while 32 throws.
    EXPECT_EQ(list[4], 0);
    EXPECT_THROW(list[32], std::out_of_range);

    // Odd items compare equal, so 3, 5, 9 must keep their order behind the 2.
    list.Sort([](int a, int b) { return a % 2 - b % 2; });
    EXPECT_THAT(Items(list), ElementsAre(2, 3, 5, 9));
    int sum = 0;
    // The loop also reaches the 1 added on the way: 2 + 3 + 5 + 9 + 1 = 20.
    for (int item : list) {
        sum += item;
        if (item == 9) list.Add(1);
    }
    EXPECT_EQ(sum, 20);
}

TEST(BetterList, ChecksARangeBeforeItMovesAnything) {
    BetterList<int> list = ListOf({1, 2});
    const std::vector<int> source{7, 8, 9};
    EXPECT_THROW(list.InsertRange(3, source, 1), game::ArgumentOutOfRangeError);
    EXPECT_THROW(list.InsertRange(1, 2, source, 2), game::ArgumentOutOfRangeError);
    EXPECT_THROW(list.InsertRange(1, -1, source, 2), game::ArgumentOutOfRangeError);
    EXPECT_THAT(Items(list), ElementsAre(1, 2));
    list.InsertRange(1, 1, source, 2);
    // Unlike InsertRange, AddRange cuts a count that is too large, here from 5 to the 3 there are.
    list.AddRange(source, 5);
    EXPECT_THAT(Items(list), ElementsAre(1, 8, 9, 2, 7, 8, 9));
}

TEST(BetterList, UsesArraysAgain) {
    BetterList<char> list;
    list.Reserve(100);
    EXPECT_EQ(list.buffer.size(), 192u);
    const char* array = list.buffer.data();
    list.Release();

    BetterList<char> other;
    other.Add('a');
    EXPECT_EQ(other.buffer.data(), array) << "the shortest that is long enough";
    // ToArray shrinks the buffer to one slot and gives up the long array, which list gets back
    // below.
    EXPECT_EQ(other.ToArray().size(), 1u);
    EXPECT_EQ(other.buffer[0], 'a');
    list.Reserve(150);
    EXPECT_EQ(list.buffer.data(), array);

    for (char c = 0; c < 33; c++) other.Add(c);
    EXPECT_EQ(other.buffer.size(), 64u);
    other.Clear();
    EXPECT_TRUE(other.ToArray().empty());
}
