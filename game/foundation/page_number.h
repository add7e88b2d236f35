// The pages of the game, by their numbers.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/scene/fields.h"

namespace game {

// Those below None are no pages, but lists that belong to none.
enum class PageNumber : int32_t {
    Special = -20,
    Human = -10,
    Pet = -9,
    None = -1,
    P000,
    P001,
    P002,
    P003,
    P004,
    P005,
    P006,
    P007,
    P008,
    P009,
    P010
};
// Tables, keys and statistics call the pages so, too.
ENUM_NAMES(PageNumber, Special, Human, Pet, None, P000, P001, P002, P003, P004, P005, P006, P007, P008, P009,
           P010)

// Which scene a page is.
struct PageNumberSceneNameDict {
    static const std::vector<std::pair<PageNumber, std::string>> dict;

    // Throws std::out_of_range for a page that has none.
    static const std::string& GetSceneName(PageNumber page);
    // The first page, P000, when no page has that scene.
    static PageNumber GetPageNumber(std::string_view sceneName);
};

}  // namespace game
