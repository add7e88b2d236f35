// Keys with several values each, which other keys may have as well. Both sides can be looked up.
#pragma once

#include <algorithm>
#include <type_traits>
#include <unordered_map>
#include <vector>

#include "game/foundation/collection_errors.h"

namespace game {

template <class T1, class T2>
class MultipleValuesDictionary {
    static_assert(!std::is_same_v<T1, T2>, "MultipleValuesDictionary不支持泛型相同");

 public:
    // How many keys there are.
    int Count() const { return static_cast<int>(entry_.size()); }
    std::vector<T1> Keys() const {
        std::vector<T1> keys;
        for (const auto& [key, values] : entry_) keys.push_back(key);
        return keys;
    }

    // The values of a key, or the keys of a value, in the order in which they were added; null when there are
    // none.
    const std::vector<T2>* TryGetValue(const T1& key) const { return Find(entry_, key); }
    const std::vector<T1>* TryGetValue(const T2& value) const { return Find(values_, value); }

    // Throws InvalidOperationError when the key has the value.
    void Add(const T1& key, const T2& value) {
        std::vector<T2>& values = entry_[key];
        if (std::find(values.begin(), values.end(), value) != values.end())
            throw InvalidOperationError("Already Exists");
        values.push_back(value);
        values_[value].push_back(key);
    }
    // Puts these in place of all that it had.
    void Set(T1 key, std::vector<T2> values) {
        Remove(key);
        for (const T2& value : values) Add(key, value);
    }
    void Set(T2 value, std::vector<T1> keys) {
        Remove(value);
        for (const T1& key : keys) Add(key, value);
    }

    void Remove(const T1& key) { Remove(entry_, values_, key); }
    void Remove(const T2& value) { Remove(values_, entry_, value); }
    void Clear() {
        entry_.clear();
        values_.clear();
    }

 private:
    template <class Side, class Item>
    static auto Find(const Side& side, const Item& item) {
        auto found = side.find(item);
        return found == side.end() ? nullptr : &found->second;
    }
    template <class Side, class Other, class Item>
    static void Remove(Side& side, Other& other, const Item& item) {
        auto removed = side.extract(item);
        if (!removed) return;
        for (const auto& partner : removed.mapped()) {
            auto found = other.find(partner);
            std::erase(found->second, removed.key());
            if (found->second.empty()) other.erase(found);
        }
    }

    std::unordered_map<T1, std::vector<T2>> entry_;
    std::unordered_map<T2, std::vector<T1>> values_;
};

}  // namespace game
