// Small things like an apple are drawn once, in content/Drawings, and stand in many pictures.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// Does a picture have one of them in it?
bool NamesDrawings(std::string_view svg);

// Puts the shapes of Apple.svg in place of <image href="drawing:Apple" width="62" height="58"/>, as large as
// that and as sharp as all others. Throws std::runtime_error with the name when there is no such drawing.
std::string PlaceDrawings(std::string_view svg, const std::filesystem::path& drawings);
