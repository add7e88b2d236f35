// Several keys share one value: looking up any of them finds it.
#pragma once

#include <type_traits>
#include <unordered_map>
#include <vector>

#include <fmt/core.h>

#include "game/foundation/collection_errors.h"

namespace game {

template <class T1, class T2>
class MultipleKeysDictionary {
    static_assert(!std::is_same_v<T1, T2>, "MultipleKeysDictionary不支持泛型相同");

 public:
    // How many values there are.
    int Count() const { return static_cast<int>(entry_.size()); }
    // Each value with its keys, in the order in which they joined.
    const std::unordered_map<T2, std::vector<T1>>& Entry() const { return entry_; }

    // Null when there is no such key.
    const T2* TryGetValue(const T1& key) const {
        auto found = keys_.find(key);
        return found == keys_.end() ? nullptr : &found->second;
    }

    // Throws InvalidOperationError when the key is there.
    void Add(const T1& key, const T2& value) {
        if (keys_.contains(key)) throw InvalidOperationError(fmt::format("Already exists a key : {}", key));
        Set(key, value);
    }
    void Set(T1 key, T2 value) {
        Remove(key);
        entry_[value].push_back(key);
        keys_.emplace(key, value);
    }
    // The value goes with its last key.
    void Remove(const T1& key) {
        auto removed = keys_.extract(key);
        if (!removed) return;
        auto group = entry_.find(removed.mapped());
        std::erase(group->second, removed.key());
        if (group->second.empty()) entry_.erase(group);
    }
    void Clear() {
        entry_.clear();
        keys_.clear();
    }

 private:
    std::unordered_map<T2, std::vector<T1>> entry_;
    std::unordered_map<T1, T2> keys_;
};

}  // namespace game
