/*
 * Ties pages to the names of their scenes through one short table, searched from the front in both
 * directions.
 */
#include "game/foundation/page_number.h"

#include <stdexcept>

namespace game {

const std::vector<std::pair<PageNumber, std::string>> PageNumberSceneNameDict::dict = {
    {PageNumber::P000, "P000Welcome"}, {PageNumber::P001, "P001Main"},     {PageNumber::P003, "P003BedRoom"},
    {PageNumber::P004, "P004Garden"},  {PageNumber::P005, "P005Party"},    {PageNumber::P006, "P006PetRoom"},
    {PageNumber::P007, "P007Magic"},   {PageNumber::P008, "p008_Doodling"}};

const std::string& PageNumberSceneNameDict::GetSceneName(PageNumber page) {
    for (const auto& [number, scene] : dict)
        if (number == page) return scene;
    throw std::out_of_range("the page " + engine::NameOf(page) + " has no scene");
}

// Names must match to the letter: "p008_Doodling" gives P008, while "P008_Doodling" falls through
// to P000, the same answer as for "P000Welcome".
PageNumber PageNumberSceneNameDict::GetPageNumber(std::string_view sceneName) {
    for (const auto& [number, scene] : dict)
        if (scene == sceneName) return number;
    return PageNumber::P000;
}

}  // namespace game
