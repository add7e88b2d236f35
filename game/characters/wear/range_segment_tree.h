// Finds the two neighbours in a row between which a value lies.
#pragma once

#include <optional>
#include <utility>
#include <vector>

namespace game::Characters {

// T1 compares with a T2: -1 when it is smaller, 0 when it is the same, 1 when it is greater.
template <class T1, class T2>
class RangeSegmentTree {
 public:
    // At least two, in rising order.
    explicit RangeSegmentTree(std::vector<T1> values) : values_(std::move(values)) {}

    struct Range {
        // The one that is the value itself, or null.
        const T1* exact = nullptr;
        // Those around it, else.
        const T1 *min = nullptr, *max = nullptr;
    };
    // Nothing when it lies beyond both ends.
    std::optional<Range> FindRange(const T2& value) const {
        for (size_t i = 1; i < values_.size(); i++) {
            const T1 &min = values_[i - 1], &max = values_[i];
            const int below = min.CompareTo(value), above = max.CompareTo(value);
            if (below > 0 || above < 0) continue;
            if (below == 0) return Range{.exact = &min};
            if (above == 0) return Range{.exact = &max};
            return Range{.min = &min, .max = &max};
        }
        return {};
    }

 private:
    std::vector<T1> values_;
};

}  // namespace game::Characters
