// What may stand in a log that others read.
#pragma once

#include <string>

namespace game {

// The text with "…" wherever it held this device's id or a signature. Every line of the statistics and of the
// other games passes through here.
std::string Discreet(std::string text);

}  // namespace game
