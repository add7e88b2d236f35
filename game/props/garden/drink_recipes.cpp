#include "game/props/garden/drink_recipes.h"

#include "game/data/config_table.h"

namespace game {

namespace {

void ReadTable(OrderedDictionary<std::string, DrinkMixInfo>& recipes) {
    const auto table = P004DrinkMixByte::Instance();
    if (!table) return;
    for (const auto& row : table->Lis()) {
        DrinkMixInfo recipe{.drinkMixKey = row->key, .product = {row->DrinkFinalPath, row->DrinkFinal}};
        for (const DrinkObjectInfo& part : {DrinkObjectInfo{row->OriginalPath001, row->Original001},
                                            {row->OriginalPath002, row->Original002},
                                            {row->OriginalPath003, row->Original003}})
            if (!part.prefabPath.empty()) recipe.parts.push_back(part);
        recipes.Set(row->key, recipe);
    }
}

}  // namespace

OrderedDictionary<std::string, DrinkMixInfo>& DrinkMixManager::drinkMixInfoDict() {
    static OrderedDictionary<std::string, DrinkMixInfo> recipes;
    if (recipes.Count() == 0) ReadTable(recipes);
    return recipes;
}

}  // namespace game
