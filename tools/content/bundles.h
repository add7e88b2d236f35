// Parts of the content can go into bundles, which the game then loads as a whole.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

// Makes another package, in which some parts lie in bundles. Each is told with its bundle's name:
// "bedroom=Contents/P003BedRoom,Scenes/P003BedRoom.scene". The new package's manifest lists them, and its
// settings switch them on. Throws std::runtime_error with the reason when a part is not there, or the target
// is, or something that stays in the package names what would leave it.
void PackBundles(const std::filesystem::path& package, const std::filesystem::path& target,
                 const std::vector<std::string>& parts);
