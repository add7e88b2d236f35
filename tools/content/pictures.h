// Drawings become the pictures that the game loads.
#pragma once

#include <string>
#include <string_view>

// Draws an SVG file at its full size; answers a PNG file's bytes. Throws std::runtime_error with the reason.
std::string DrawPicture(std::string_view svg);
