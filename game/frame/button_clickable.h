// Buttons of lists lock each other while one of them moves.
#pragma once

#include <unordered_set>

#include "engine/base/object.h"
#include "engine/base/ref.h"

namespace game {

using namespace engine;

class ButtonClickable {
 public:
    // Whoever moves: each puts itself in and takes itself out. A change of pages empties it.
    static inline std::unordered_set<Ref<Object>> lockers;

    static bool canClick() { return lockers.empty(); }
};

}  // namespace game
