// How something changes over time, as people write it: a list of keys, each with a time and what it is then.
//
//     "rotation": [[0, 0], [0.5, 12], [1, 0]]
//     "position": [[0, 0, 0.1], [0.3, 0, -0.1, "linear"], [1, 0, 0]]
//
// From key to key it flows as a hand would move it, and never further than the keys say. A last text tells
// when it goes on otherwise: "linear", or "step", which stays until the next key.
#pragma once

#include <bit>
#include <cstddef>
#include <type_traits>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/value.h"

namespace engine {

// For float, Vec2, Vec3 and Color.
template <class V>
class Timeline {
 public:
    Timeline() = default;
    // Throws what is wrong with the list. What begins anew after `loop` seconds, and is then as it was, flows
    // on across the seam.
    explicit Timeline(const Value& list, float loop = 0);

    bool empty() const { return keys_.empty(); }
    // When the last one comes.
    float end() const { return empty() ? 0 : keys_.back().time; }
    // Do all of its keys say "step"? Then it never shows anything in between.
    bool steps() const { return steps_; }

    // Before the first key and after the last one it stays as it is there. Never ask when it is empty.
    V At(float time) const {
        size_t next = 1;
        while (next < keys_.size() && keys_[next].time <= time) next++;
        const Key& key = keys_[next - 1];
        const float past = time > key.time ? time - key.time : 0;
        return std::bit_cast<V>(key.value + (key.slope + (key.bend + key.twist * past) * past) * past);
    }

 private:
    using Number = std::conditional_t<std::is_same_v<V, Color>, Vec4, V>;
    // Until the next key it is a cubic curve.
    struct Key {
        float time;
        Number value, slope, bend, twist;
    };

    std::vector<Key> keys_;
    bool steps_ = false;
};

// The time of a key, which must have so many members at least and come after the one before. Throws when
// something is wrong with it.
float KeyTime(const Value& key, size_t members, float before);

// "#ff8800", with two more digits for what is not wholly solid. Throws when it is something else.
Color KeyColor(const Value& value);

// The same for what knows nothing in between: texts, flags, pictures.
template <class V>
class Steps {
 public:
    Steps() = default;
    // `read` makes what is kept from what stands in the file.
    template <class Read>
    Steps(const Value& list, const Read& read) {
        for (const Value& key : list.asList())
            keys_.push_back({KeyTime(key, 2, keys_.empty() ? -1 : end()), read(key.asList()[1])});
    }

    bool empty() const { return keys_.empty(); }
    float end() const { return empty() ? 0 : keys_.back().time; }

    // Null before the first key.
    const V* At(float time) const {
        const V* found = nullptr;
        for (const Key& key : keys_) {
            if (key.time > time) break;
            found = &key.value;
        }
        return found;
    }

 private:
    struct Key {
        float time;
        V value;
    };

    std::vector<Key> keys_;
};

}  // namespace engine
