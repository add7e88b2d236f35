// Drawings become the pictures that the game loads.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

// Draws an SVG file at its full size, cuts off its clear edges and answers the bytes of a .dyn file.
// `drawings` is the folder of those that it may name. Throws std::runtime_error with the reason.
//
// The drawing's root element may say more, as numbers: data-border="left bottom right top" for what keeps its
// size when the picture is stretched, data-pivot="x y" for what lies on the place of its object, from 0 0 at
// the bottom left to 1 1 at the top right. Such a picture is not cut.
std::string PackPicture(std::string_view svg, const std::string& name, const std::filesystem::path& drawings);

// A drawing called "NAME.layers.svg" holds several pictures: each top-level <g id="..."> is one of that name.
// All are cut alike, so that they lie on each other as they are drawn.
std::vector<std::string> LayersOf(std::string_view svg);
std::string PackLayer(std::string_view svg, const std::string& layer, const std::filesystem::path& drawings);
