// The languages that the host and the game's settings speak of, under the numbers that they are kept with.
#pragma once

namespace game {

enum class PVLanguage {
    Arabic = 1,
    English = 10,
    French = 14,
    German = 15,
    Indonesian = 20,
    Japanese = 22,
    Korean = 23,
    Portuguese = 28,
    Russian = 30,
    Spanish = 34,
    Thai = 36,
    Vietnamese = 39,
    ChineseSimplified = 40,
    ChineseTraditional = 41,
    Malay = 44,
};

}  // namespace game
