// Puts things in order by numbers of which only some decimals count: what differs by less keeps its order.
// So "equal" doesn't go from one to the next, which std::sort can't stand.
#pragma once

#include <utility>
#include <vector>

namespace game::Sandbox {

// A difference in ten-thousandths, cut toward zero.
inline int RoughDifference(float a, float b) { return static_cast<int>((a - b) * 10000); }

template <class T, class ComesBefore>
void RoughSort(std::vector<T>& list, const ComesBefore& comesBefore) {
    for (size_t i = 1; i < list.size(); i++)
        for (size_t at = i; at > 0 && comesBefore(list[at], list[at - 1]); at--)
            std::swap(list[at], list[at - 1]);
}

}  // namespace game::Sandbox
