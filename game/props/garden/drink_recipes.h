// What the garden's drink machine can make. The recipe board shows it, too.
#pragma once

#include <string>
#include <vector>

#include "game/foundation/ordered_dictionary.h"

namespace game {

// A template, and its picture without an ending.
struct DrinkObjectInfo {
    std::string prefabPath, texturePath;
};

struct DrinkMixInfo {
    std::string drinkMixKey;
    // One to three.
    std::vector<DrinkObjectInfo> parts;
    DrinkObjectInfo product;
};

class DrinkMixManager {
 public:
    // By their keys, in the order of the table, which is read once.
    static OrderedDictionary<std::string, DrinkMixInfo>& drinkMixInfoDict();
};

}  // namespace game
