// A hash map whose entries also stand in a row, from the eldest to the newest.
//
//     for (const auto& [key, value] : dictionary) dictionary.Remove(key);
//
// Entries may be removed and added while the row is walked: what was removed is passed over, what was added
// at its end is reached. Looking up the entry that the walk stands on ends it when that puts the entry last.
#pragma once

#include <cstddef>
#include <iterator>
#include <memory>
#include <ranges>
#include <span>
#include <unordered_map>
#include <utility>
#include <vector>

#include "game/foundation/collection_errors.h"
#include "game/foundation/is_null.h"

namespace game {

template <class TKey, class TValue>
class OrderedDictionary {
    struct LinkedKeyValuePair;

 public:
    using Pair = std::pair<const TKey, TValue>;
    class LKVPEnumerator;

    // With access order, a lookup makes an entry the newest; without it, only a write does.
    explicit OrderedDictionary(bool accessOrder = false) : accessOrder_(accessOrder) {}
    OrderedDictionary(const OrderedDictionary&) = delete;
    OrderedDictionary& operator=(const OrderedDictionary&) = delete;

    int Count() const { return static_cast<int>(dict_.size()); }
    bool IsReadOnly() const { return false; }
    bool AccessOrder() const { return accessOrder_; }
    // Null when there is none.
    const Pair* Eldest() const { return head_ ? &head_->kvp : nullptr; }

    // Counts as a lookup. Throws KeyNotFoundError.
    TValue& operator[](const TKey& key);
    // Null when there is none of that key.
    TValue* TryGetValue(const TKey& key);
    // Never moves an entry.
    bool ContainsKey(const TKey& key) const { return dict_.contains(key); }
    bool Contains(const Pair& pair) const { return ContainsKey(pair.first); }

    // Puts an entry last, in place of one with the same key. A null value just removes that.
    void Set(TKey key, TValue value);
    // Throws DuplicateKeyError when the key is there.
    void Add(TKey key, TValue value);
    void Add(const Pair& pair) { Add(pair.first, pair.second); }
    // Throws KeyNotFoundError.
    void Remove(const TKey& key);
    void Remove(const Pair& pair) { Remove(pair.first); }
    void Clear();

    // These three go by places: an entry keeps its place, whatever happens to it in the row, and a new one
    // takes the place that was freed last.
    auto Keys() const {
        return Places() |
               std::views::transform([](const auto* node) -> const TKey& { return node->kvp.first; });
    }
    std::vector<TValue> Values() const;
    void CopyTo(std::span<std::pair<TKey, TValue>> array, int arrayIndex) const;

    LKVPEnumerator begin() const { return LKVPEnumerator(head_); }
    std::default_sentinel_t end() const { return {}; }

 private:
    using Link = std::shared_ptr<LinkedKeyValuePair>;

    static constexpr size_t noPlace = -1;

    // A removed one still knows its successor, for a walk that stands on it.
    struct LinkedKeyValuePair {
        Pair kvp;
        size_t place;
        LinkedKeyValuePair* before = nullptr;
        Link after = nullptr;

        // One by one: a long row that frees itself in depth overflows the stack.
        ~LinkedKeyValuePair() {
            for (Link next = std::move(after); next.use_count() == 1;)
                next = std::exchange(next->after, nullptr);
        }
    };

    auto Places() const {
        return std::views::filter(places_, [](const auto* node) { return node != nullptr; });
    }

    static void RequireKey(const TKey& key) {
        if (IsNull(key)) throw ArgumentNullError("key");
    }

    void InsertLast(const Link& node) {
        node->before = tail_;
        (tail_ ? tail_->after : head_) = node;
        tail_ = node.get();
    }

    void RemoveKVP(const Link& node) {
        (node->after ? node->after->before : tail_) = node->before;
        // A copy: the node keeps its own link.
        (node->before ? node->before->after : head_) = Link(node->after);
    }

    void AfterNodeAccess(const Link& node) {
        if (!accessOrder_ || node.get() == tail_) return;
        RemoveKVP(node);
        node->after = nullptr;
        InsertLast(node);
    }

    bool accessOrder_;
    Link head_;
    LinkedKeyValuePair* tail_ = nullptr;
    std::unordered_map<TKey, Link> dict_;
    std::vector<LinkedKeyValuePair*> places_;
    std::vector<size_t> freePlaces_;
};

template <class TKey, class TValue>
class OrderedDictionary<TKey, TValue>::LKVPEnumerator {
 public:
    using value_type = Pair;
    using difference_type = ptrdiff_t;

    explicit LKVPEnumerator(Link start) : current_(std::move(start)) {}

    // Good until the next step, also when the entry is removed.
    const Pair& operator*() const { return current_->kvp; }
    const Pair* operator->() const { return &current_->kvp; }
    LKVPEnumerator& operator++() {
        do {
            current_ = Link(current_->after);
        } while (current_ && current_->place == noPlace);
        return *this;
    }
    void operator++(int) { ++*this; }
    bool operator==(std::default_sentinel_t) const { return !current_; }

 private:
    Link current_;
};

template <class TKey, class TValue>
TValue& OrderedDictionary<TKey, TValue>::operator[](const TKey& key) {
    if (TValue* value = TryGetValue(key)) return *value;
    throw KeyNotFoundError();
}

template <class TKey, class TValue>
TValue* OrderedDictionary<TKey, TValue>::TryGetValue(const TKey& key) {
    RequireKey(key);
    auto found = dict_.find(key);
    if (found == dict_.end()) return nullptr;
    const Link& node = found->second;
    AfterNodeAccess(node);
    return &node->kvp.second;
}

template <class TKey, class TValue>
void OrderedDictionary<TKey, TValue>::Set(TKey key, TValue value) {
    RequireKey(key);
    if (ContainsKey(key)) Remove(key);
    if (!IsNull(value)) Add(std::move(key), std::move(value));
}

template <class TKey, class TValue>
void OrderedDictionary<TKey, TValue>::Add(TKey key, TValue value) {
    RequireKey(key);
    if (ContainsKey(key)) throw DuplicateKeyError();
    const size_t place = freePlaces_.empty() ? places_.size() : freePlaces_.back();
    Link node(new LinkedKeyValuePair{{key, std::move(value)}, place});
    dict_.emplace(std::move(key), node);
    if (freePlaces_.empty()) {
        places_.push_back(node.get());
    } else {
        freePlaces_.pop_back();
        places_[place] = node.get();
    }
    InsertLast(node);
}

template <class TKey, class TValue>
void OrderedDictionary<TKey, TValue>::Remove(const TKey& key) {
    RequireKey(key);
    auto found = dict_.find(key);
    if (found == dict_.end()) throw KeyNotFoundError();
    // Kept to the end, as the key may be its own.
    Link node = std::move(found->second);
    dict_.erase(found);
    RemoveKVP(node);
    places_[node->place] = nullptr;
    freePlaces_.push_back(std::exchange(node->place, noPlace));
}

template <class TKey, class TValue>
void OrderedDictionary<TKey, TValue>::Clear() {
    for (LinkedKeyValuePair* node : Places()) node->place = noPlace;
    places_.clear();
    freePlaces_.clear();
    dict_.clear();
    tail_ = nullptr;
    head_ = nullptr;
}

template <class TKey, class TValue>
std::vector<TValue> OrderedDictionary<TKey, TValue>::Values() const {
    std::vector<TValue> values;
    values.reserve(dict_.size());
    for (const LinkedKeyValuePair* node : Places()) values.push_back(node->kvp.second);
    return values;
}

template <class TKey, class TValue>
void OrderedDictionary<TKey, TValue>::CopyTo(std::span<std::pair<TKey, TValue>> array, int arrayIndex) const {
    if (arrayIndex < 0 || static_cast<size_t>(arrayIndex) > array.size())
        throw ArgumentOutOfRangeError("arrayIndex");
    std::span<std::pair<TKey, TValue>> rest = array.subspan(static_cast<size_t>(arrayIndex));
    if (rest.size() < dict_.size()) throw ArgumentError("The array is too short");
    auto element = rest.begin();
    for (const LinkedKeyValuePair* node : Places()) *element++ = node->kvp;
}

namespace PAVEN {
using game::OrderedDictionary;
}

}  // namespace game
