// The package is what the game loads. It mirrors the content folder: each source becomes one file.
#pragma once

#include <filesystem>

// Brings the package up to date with the content: makes what is new or changed, and removes what no longer
// has a source. What is wrong with sources is printed with their names; says whether all came through.
bool BuildPackage(const std::filesystem::path& content, const std::filesystem::path& package);
