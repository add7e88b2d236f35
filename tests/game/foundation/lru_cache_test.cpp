#include "game/foundation/lru_cache.h"

#include <gtest/gtest.h>

using namespace game;

namespace {

// Letters are 1 large, and numbers as large as they are; digits are made when they are missing.
struct Cache : PAVEN::LRUCache<std::string, int> {
    using LRUCache::LRUCache;
    std::string evicted;

    std::optional<int> Create(const std::string& key) override {
        return key <= "9" ? std::optional(std::stoi(key)) : std::nullopt;
    }
    void EntryEvicted(const std::string& key, const int&) override { evicted += key; }
    int64_t SizeOf(const std::string& key, const int& value) override { return key <= "9" ? value : 1; }
};

}  // namespace

TEST(LRUCache, PutsOutWhatWasNotUsedForLongest) {
    Cache cache(2);
    EXPECT_EQ(cache.ToString(), "LruCache[maxSize=2,hits=0,misses=0,hitRate=0]");
    cache.Put("a", 1);
    cache.Put("b", 2);
    EXPECT_EQ(cache.Get("a"), 1);
    EXPECT_EQ(cache.Put("a", 10), 1);
    EXPECT_EQ(cache["a"], 10);
    cache.Put("c", 3);
    EXPECT_EQ(cache.evicted, "b");
    EXPECT_EQ(cache.Size(), 2);
    EXPECT_EQ(cache.Get("b"), std::nullopt);
    EXPECT_EQ(cache.Get("c"), 3);
    EXPECT_EQ(cache.ToString(), "LruCache[maxSize=2,hits=2,misses=1,hitRate=66]");

    EXPECT_EQ(cache.Remove("x"), std::nullopt);
    EXPECT_EQ(cache.Remove("a"), 10);
    EXPECT_EQ(cache.Size(), 1);
    cache.EvictAll();
    EXPECT_EQ(cache.evicted, "bc");
    EXPECT_TRUE(cache.Snapshot().empty());
}

TEST(LRUCache, MakesWhatIsMissing) {
    Cache cache(8);
    cache.Put("a", 1);
    EXPECT_EQ(cache.Get("5"), 5);
    EXPECT_EQ(cache.Size(), 6);
    EXPECT_EQ(cache.Get("9"), 9) << "also when it is too large to be kept";
    EXPECT_EQ(cache.evicted, "a59");
    EXPECT_EQ(cache.CreateCount(), 2);
    EXPECT_THROW(cache.Put("7", -1), std::logic_error);
    EXPECT_EQ(cache.Size(), 0);
}
