// Buttons of lists lock each other while one of them moves.
#pragma once

#include <algorithm>
#include <unordered_set>

#include "engine/base/object.h"
#include "engine/base/ref.h"

namespace game {

using namespace engine;

class ButtonClickable {
 public:
    // Whoever moves: each puts itself in and takes itself out. A change of pages empties it.
    static inline std::unordered_set<Ref<Object>> lockers;

    // Those that are gone no longer count.
    static bool canClick() {
        return std::ranges::none_of(lockers, [](const Ref<Object>& locker) { return locker != nullptr; });
    }
};

}  // namespace game
