// Pairs that can be looked up from either side. Each value is in one pair only.
#pragma once

#include <type_traits>
#include <unordered_map>
#include <utility>

#include "game/foundation/collection_errors.h"
#include "game/foundation/is_null.h"

namespace game {

template <class T1, class T2>
class BidirectionalDictionary {
    static_assert(!std::is_same_v<T1, T2>, "BidirectionalDictionary不支持泛型相同");

 public:
    int Count() const { return static_cast<int>(forward_.size()); }

    // The partner. Throws KeyNotFoundError.
    const T2& operator[](const T1& key) const { return Partner(forward_, key); }
    const T1& operator[](const T2& key) const { return Partner(reverse_, key); }
    // The partner, or null.
    const T2* TryGetValue(const T1& key) const { return Find(forward_, key); }
    const T1* TryGetValue(const T2& key) const { return Find(reverse_, key); }

    // Pairs two values; the partners that they had stay alone.
    void Set(T1 key, T2 value) {
        Remove(key);
        Remove(value);
        Add(key, value);
    }
    void Set(T2 key, T1 value) { Set(std::move(value), std::move(key)); }
    // Does nothing when one is null. Throws DuplicateKeyError when one has a partner.
    void Add(const T1& t1, const T2& t2) {
        if (IsNull(t1) || IsNull(t2)) return;
        if (forward_.contains(t1) || reverse_.contains(t2)) throw DuplicateKeyError();
        forward_.emplace(t1, t2);
        reverse_.emplace(t2, t1);
    }

    void Remove(const T1& key) { Remove(forward_, reverse_, key); }
    void Remove(const T2& key) { Remove(reverse_, forward_, key); }
    void Clear() {
        forward_.clear();
        reverse_.clear();
    }

 private:
    template <class Side, class Key>
    static auto Find(const Side& side, const Key& key) {
        auto found = side.find(key);
        return found == side.end() ? nullptr : &found->second;
    }
    template <class Side, class Key>
    static auto& Partner(const Side& side, const Key& key) {
        if (auto* partner = Find(side, key)) return *partner;
        throw KeyNotFoundError();
    }
    template <class Side, class Other, class Key>
    static void Remove(Side& side, Other& other, const Key& key) {
        auto pair = side.extract(key);
        if (pair) other.erase(pair.mapped());
    }

    std::unordered_map<T1, T2> forward_;
    std::unordered_map<T2, T1> reverse_;
};

}  // namespace game
