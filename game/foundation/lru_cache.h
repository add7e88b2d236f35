// A cache in memory: when it grows above its size, the entries go that were not used for longest.
#pragma once

#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <unordered_map>
#include <utility>

#include <fmt/core.h>

#include "game/foundation/ordered_dictionary.h"

namespace game {

namespace PVLibraryLRUCache {

template <class TKey, class TValue>
class LRUCache {
 public:
    explicit LRUCache(int maxSize) : maxSize_(maxSize) {}
    virtual ~LRUCache() = default;

    int64_t Size() const { return size_; }
    int64_t MaxSize() const { return maxSize_; }
    int PutCount() const { return putCount_; }
    int CreateCount() const { return createCount_; }
    int EvictionCount() const { return evictionCount_; }
    int HitCount() const { return hitCount_; }
    int MissCount() const { return missCount_; }

    std::unordered_map<TKey, TValue> Snapshot() const {
        std::unordered_map<TKey, TValue> all;
        for (const auto& entry : map_) all.insert(entry);
        return all;
    }

    // These two only use or replace an entry: nothing is counted, measured or put out. The first throws
    // KeyNotFoundError.
    const TValue& operator[](const TKey& key) { return map_[key]; }
    void Set(const TKey& key, TValue value) { map_.Set(key, std::move(value)); }

    // The value, made now if need be and possible.
    std::optional<TValue> Get(const TKey& key);
    // Answers what was there before. A null value removes it.
    std::optional<TValue> Put(const TKey& key, TValue value);
    // Answers what was there.
    std::optional<TValue> Remove(const TKey& key);
    void EvictAll() { TrimToSize(-1); }

    std::string ToString() const;

 protected:
    // Makes a value that is missing.
    virtual std::optional<TValue> Create(const TKey&) { return std::nullopt; }
    // Told of each entry that had to go, when it is gone.
    virtual void EntryEvicted(const TKey&, const TValue&) {}
    virtual int64_t SizeOf(const TKey&, const TValue&) { return 1; }

 private:
    int64_t SafeSizeOf(const TKey& key, const TValue& value) {
        const int64_t size = SizeOf(key, value);
        if (size < 0) throw std::logic_error("The size of a cache entry is negative");
        return size;
    }
    void TrimToSize(int64_t limit);

    OrderedDictionary<TKey, TValue> map_{true};
    int64_t size_ = 0, maxSize_;
    int putCount_ = 0, createCount_ = 0, evictionCount_ = 0, hitCount_ = 0, missCount_ = 0;
};

template <class TKey, class TValue>
std::optional<TValue> LRUCache<TKey, TValue>::Get(const TKey& key) {
    if (const TValue* value = map_.TryGetValue(key)) {
        hitCount_++;
        return *value;
    }
    missCount_++;
    std::optional<TValue> created = Create(key);
    if (!created || IsNull(*created)) return std::nullopt;
    createCount_++;
    size_ += SafeSizeOf(key, *created);
    map_.Set(key, *created);
    TrimToSize(maxSize_);
    return created;
}

template <class TKey, class TValue>
std::optional<TValue> LRUCache<TKey, TValue>::Put(const TKey& key, TValue value) {
    putCount_++;
    if (IsNull(value)) return Remove(key);
    const int64_t size = SafeSizeOf(key, value);
    std::optional<TValue> previous = Remove(key);
    size_ += size;
    map_.Set(key, std::move(value));
    TrimToSize(maxSize_);
    return previous;
}

template <class TKey, class TValue>
std::optional<TValue> LRUCache<TKey, TValue>::Remove(const TKey& key) {
    const TValue* found = map_.TryGetValue(key);
    if (!found) return std::nullopt;
    std::optional<TValue> value = *found;
    map_.Remove(key);
    size_ -= SafeSizeOf(key, *value);
    return value;
}

template <class TKey, class TValue>
void LRUCache<TKey, TValue>::TrimToSize(int64_t limit) {
    for (const auto& [key, value] : map_) {
        if (size_ <= limit) return;
        map_.Remove(key);
        size_ -= SafeSizeOf(key, value);
        evictionCount_++;
        EntryEvicted(key, value);
    }
}

template <class TKey, class TValue>
std::string LRUCache<TKey, TValue>::ToString() const {
    const int lookups = hitCount_ + missCount_;
    return fmt::format("LruCache[maxSize={},hits={},misses={},hitRate={}]", maxSize_, hitCount_, missCount_,
                       lookups ? int64_t{hitCount_} * 100 / lookups : 0);
}

}  // namespace PVLibraryLRUCache

namespace PAVEN {
using PVLibraryLRUCache::LRUCache;
}

}  // namespace game
