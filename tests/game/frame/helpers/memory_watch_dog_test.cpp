#include "game/frame/helpers/memory_watch_dog.h"

#include <gtest/gtest.h>

using game::MemoryWatchDog;

TEST(MemoryWatchDogTest, TellsOnceForEachAmountThatIsTooMuch) {
    int calls = 0;
    MemoryWatchDog::onLowMemory = [&] { calls++; };
    MemoryWatchDog::Check(2300, 3000);
    EXPECT_EQ(calls, 0);
    MemoryWatchDog::Check(2500, 3000);
    MemoryWatchDog::Check(2500, 3000);
    EXPECT_EQ(calls, 1);
    MemoryWatchDog::Check(2501, 3000);
    EXPECT_EQ(calls, 2);
    MemoryWatchDog::onLowMemory = nullptr;
}
