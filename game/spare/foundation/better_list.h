// A list whose arrays are used again by later lists of the same type, so that lists which come and go cost no
// memory of their own.
#pragma once

#include <algorithm>
#include <cstdint>
#include <deque>
#include <iterator>
#include <span>
#include <utility>
#include <vector>

#include "engine/base/clock.h"
#include "game/foundation/collection_errors.h"

namespace game::PVFramework {

// Keeps the pools of spare arrays in order.
template <class T>
struct BufferPoolNodeList {
    std::vector<T> buffer;

    int Count() const { return static_cast<int>(buffer.size()); }
    void Add(T item) { buffer.push_back(std::move(item)); }
    // An index outside the list means its end.
    void Insert(int index, T item) {
        const bool inside = index >= 0 && index < Count();
        buffer.insert(inside ? buffer.begin() + index : buffer.end(), std::move(item));
    }
};

template <class T>
class BetterList {
 public:
    // As long as there is room for items; the list uses the first `size` of them.
    std::vector<T> buffer;
    int size = 0;

    // Any place of the buffer. Throws std::out_of_range.
    T& operator[](int index) { return buffer.at(static_cast<size_t>(index)); }

    void Reserve(int capacity) {
        if (capacity > Capacity() || buffer.empty()) Grow(capacity);
    }
    // Keeps the buffer, with all that is in it.
    void Clear() { size = 0; }
    // Leaves the buffer to other lists.
    void Release() {
        size = 0;
        RecycleBuffer(std::move(buffer));
        buffer.clear();
    }

    void Add(T item) { Insert(size, std::move(item)); }
    // An index outside the list means its end.
    void Insert(int index, T item);
    // The first `rangeCount` items of the collection, or all when it has fewer.
    void AddRange(std::span<const T> collection, int rangeCount) {
        InsertRange(size, 0, collection, rangeCount);
    }
    void InsertRange(int index, std::span<const T> collection, int rangeCount) {
        InsertRange(index, 0, collection, rangeCount);
    }
    // Throws ArgumentOutOfRangeError when there is no such place here, or no such range there.
    void InsertRange(int index, int collectionStartIndex, std::span<const T> collection, int rangeCount);

    bool Contains(const T& item) const { return IndexOf(item) >= 0; }
    // -1 when there is none.
    int IndexOf(const T& item) const {
        const auto end = buffer.begin() + size, found = std::find(buffer.begin(), end, item);
        return found == end ? -1 : static_cast<int>(found - buffer.begin());
    }
    bool Remove(const T& item);
    void RemoveAt(int index);
    // Takes the last item off; a default one when there is none.
    T Pop();

    // All items, in the list's own buffer: good until the list grows or is released.
    std::span<T> ToArray();

    // The comparer answers more than 0 when its first item must come after the second. Equal ones stay as
    // they are.
    template <class Compare>
    void Sort(Compare comparer) {
        std::stable_sort(buffer.begin(), buffer.begin() + size,
                         [&](const T& left, const T& right) { return comparer(right, left) > 0; });
    }

    // Items that are added during a walk are reached.
    struct Iterator {
        BetterList* list;
        int index = 0;

        T& operator*() const { return list->buffer[static_cast<size_t>(index)]; }
        Iterator& operator++() {
            index++;
            return *this;
        }
        bool operator==(std::default_sentinel_t) const { return index >= list->size; }
    };
    Iterator begin() { return {this}; }
    std::default_sentinel_t end() { return {}; }

 private:
    static constexpr int smallest = 32;
    // In frames.
    static constexpr int64_t collectCondition = 12000;

    struct BufferPoolNode {
        int bufferLength;
        int64_t lastUsedFrame = 0;
        // The oldest comes first.
        std::deque<std::vector<T>> bufferPool = {};
    };

    int Capacity() const { return static_cast<int>(buffer.size()); }
    void Grow(int min);
    void ReplaceBuffer(BufferPoolNode& pool, int length);

    static void RecycleBuffer(std::vector<T> old);
    static BufferPoolNode& GetCachedBufferPoolNode(int minLength, int desiredLength, bool strict);
    static void CleanOldBuffer();

    static inline BufferPoolNodeList<BufferPoolNode> bufferMap_;
    static inline int collectIndex_ = 0;
    static inline int64_t lastCleanFrame_ = 0;
};

template <class T>
void BetterList<T>::Insert(int index, T item) {
    if (size == Capacity()) Grow(1);
    if (index < 0 || index > size) index = size;
    const auto place = buffer.begin() + index, end = buffer.begin() + size;
    std::move_backward(place, end, end + 1);
    *place = std::move(item);
    size++;
}

template <class T>
void BetterList<T>::InsertRange(int index, int collectionStartIndex, std::span<const T> collection,
                                int rangeCount) {
    const int length = static_cast<int>(collection.size()), count = std::min(length, rangeCount);
    if (index < 0 || index > size) throw ArgumentOutOfRangeError("index");
    if (collectionStartIndex < 0 || collectionStartIndex > length - std::max(count, 0))
        throw ArgumentOutOfRangeError("collectionStartIndex");
    if (count <= 0) return;
    if (Capacity() < size + count) Grow(size + count);
    const auto place = buffer.begin() + index, end = buffer.begin() + size;
    std::move_backward(place, end, end + count);
    std::copy_n(collection.begin() + collectionStartIndex, count, place);
    size += count;
}

template <class T>
bool BetterList<T>::Remove(const T& item) {
    const int index = IndexOf(item);
    RemoveAt(index);
    return index >= 0;
}

template <class T>
void BetterList<T>::RemoveAt(int index) {
    if (index < 0 || index >= size) return;
    const auto place = buffer.begin() + index, end = buffer.begin() + size;
    std::move(place + 1, end, place);
    *(end - 1) = T();
    size--;
}

template <class T>
T BetterList<T>::Pop() {
    if (size == 0) return T();
    size--;
    return std::exchange(buffer[static_cast<size_t>(size)], T());
}

template <class T>
std::span<T> BetterList<T>::ToArray() {
    if (size == 0) {
        Release();
    } else if (size < Capacity()) {
        ReplaceBuffer(GetCachedBufferPoolNode(size, size, true), size);
    }
    return buffer;
}

template <class T>
void BetterList<T>::Grow(int min) {
    int wanted = std::max(smallest, 2 * Capacity());
    if (wanted < min) wanted = 2 * std::max(min, smallest) / 64 * 64;
    ReplaceBuffer(GetCachedBufferPoolNode(std::max({smallest, Capacity() + 1, min}), wanted, false), wanted);
}

// Takes the pool's oldest array, or a new one of this length.
template <class T>
void BetterList<T>::ReplaceBuffer(BufferPoolNode& pool, int length) {
    std::vector<T> fresh;
    if (pool.bufferPool.empty()) {
        fresh.resize(static_cast<size_t>(length));
    } else {
        fresh = std::move(pool.bufferPool.front());
        pool.bufferPool.pop_front();
    }
    std::copy_n(buffer.begin(), size, fresh.begin());
    RecycleBuffer(std::exchange(buffer, std::move(fresh)));
}

template <class T>
void BetterList<T>::RecycleBuffer(std::vector<T> old) {
    if (old.empty()) return;
    const int length = static_cast<int>(old.size());
    GetCachedBufferPoolNode(length, length, true).bufferPool.push_back(std::move(old));
}

// The shortest pool with a spare array that is long enough; a strict search wants exactly `minLength`, with
// or without one. When there is none, it is the one for the desired length.
template <class T>
auto BetterList<T>::GetCachedBufferPoolNode(int minLength, int desiredLength, bool strict)
    -> BufferPoolNode& {
    CleanOldBuffer();
    std::vector<BufferPoolNode>& pools = bufferMap_.buffer;
    const auto from = [&](int length) {
        return std::ranges::lower_bound(pools, length, {}, &BufferPoolNode::bufferLength);
    };

    auto found = std::find_if(from(minLength), pools.end(),
                              [&](const auto& pool) { return strict || !pool.bufferPool.empty(); });
    if (found == pools.end() || (strict && found->bufferLength != minLength)) {
        found = from(desiredLength);
        if (found == pools.end() || found->bufferLength != desiredLength) {
            const auto place = found - pools.begin();
            bufferMap_.Insert(static_cast<int>(place), {desiredLength});
            found = pools.begin() + place;
        }
    }
    found->lastUsedFrame = engine::Clock::Frame();
    return *found;
}

// Looks at one pool a frame. Lengths that are no power of two come up rarely, so their arrays are dropped
// after a while without use.
template <class T>
void BetterList<T>::CleanOldBuffer() {
    const int64_t frame = engine::Clock::Frame();
    if (bufferMap_.Count() == 0 || frame == lastCleanFrame_) return;
    lastCleanFrame_ = frame;
    if (collectIndex_ >= bufferMap_.Count()) collectIndex_ = 0;
    BufferPoolNode& pool = bufferMap_.buffer[static_cast<size_t>(collectIndex_++)];
    if ((pool.bufferLength & (pool.bufferLength - 1)) == 0 || frame - pool.lastUsedFrame < collectCondition)
        return;
    pool.lastUsedFrame = frame;
    pool.bufferPool.clear();
}

}  // namespace game::PVFramework
