#include "game/props/pets/pet_utils.h"

#include <fmt/format.h>

#include "engine/base/log.h"
#include "game/data/config_table.h"
#include "game/foundation/string_utils.h"

namespace game::Sandbox {

std::string PetUtils::PetPrefabPath(std::string_view key, IPet::Grade grade) {
    return fmt::format("Contents/P006PetRoom/Prefabs/Pet/{}/{}.prefab", key,
                       grade == IPet::Child ? "Kid" : "Grown");
}

std::string PetUtils::PetBasePrefabPath(std::string_view key) {
    return fmt::format("Contents/P006PetRoom/Prefabs/Pet/{0}/{0}.prefab", key);
}

namespace {

// The column with a pet's name. Nothing when there is none.
const std::string* CellOf(const rows::PetDecoInfoTemplate& row, std::string_view petKey) {
    using Row = rows::PetDecoInfoTemplate;
    static constexpr std::pair<std::string_view, std::string Row::*> columns[] = {
        {"PetModel", &Row::PetModel}, {"Dog001", &Row::Dog001},         {"Dog002", &Row::Dog002},
        {"Dog003", &Row::Dog003},     {"Dog004", &Row::Dog004},         {"Dog005", &Row::Dog005},
        {"Cat001", &Row::Cat001},     {"Cat002", &Row::Cat002},         {"Cat003", &Row::Cat003},
        {"Cat004", &Row::Cat004},     {"Catfish001", &Row::Catfish001}, {"Pigfish", &Row::Pigfish},
        {"Unicorn", &Row::Unicorn},   {"Rainbow", &Row::Rainbow},       {"Evil", &Row::Evil},
        {"Elephant", &Row::Elephant}, {"Cow", &Row::Cow},               {"Fox", &Row::Fox},
        {"Panda", &Row::Panda},       {"Rabbit", &Row::Rabbit}};
    for (const auto& [name, column] : columns)
        if (name == petKey) return &(row.*column);
    return nullptr;
}

}  // namespace

std::optional<PetUtils::PetDecoInfo> PetUtils::GetPetDecoInfo(std::string_view petKey,
                                                              std::string_view decoKey, IPet::Grade grade) {
    std::shared_ptr<const rows::PetDecoInfoTemplate> row;
    if (grade == IPet::Child) {
        row = PetKidDecoInfoTemplateByte::Instance()->Tem(decoKey);
    } else {
        row = PetGrownDecoInfoTemplateByte::Instance()->Tem(decoKey);
    }
    const std::string* cell = row ? CellOf(*row, petKey) : nullptr;
    if (!cell || cell->empty()) return {};
    const auto numbers = StringUtils::Numbers(*cell, 5);
    if (!numbers) {
        LogError("{} has no good place for {}: \"{}\"", petKey, decoKey, *cell);
        return {};
    }
    const std::vector<float>& n = *numbers;
    return PetDecoInfo{{n[0], n[1]}, n[2], {n[3], n[4]}};
}

}  // namespace game::Sandbox
