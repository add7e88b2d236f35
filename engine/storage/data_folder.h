// The folder where everything that the child makes is kept.
#pragma once

#include <filesystem>
#include <string>

namespace engine {

class DataFolder {
 public:
    // Where the desktop keeps such things for a program of that title: "Kite Tale" has "kite-tale" there.
    static std::filesystem::path Usual(std::string title);

    // Takes the folder for this run; it is made when it is missing. Throws std::runtime_error with a sentence
    // for the parent when nothing can be kept there, or when the game already runs on it: two would overwrite
    // each other.
    static void Open(const std::filesystem::path& folder);

    // The folder in use.
    static const std::filesystem::path& path();
};

}  // namespace engine
