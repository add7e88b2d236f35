// The folder where everything that the child makes is kept.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace engine {

class DataFolder {
 public:
    // Where the desktop keeps such things for a program of that title: "Kite Tale" has "kite-tale" there.
    static std::filesystem::path Usual(std::string title);

    // Takes the folder for this run; it is made when it is missing, and so are the named ones in it. Throws
    // std::runtime_error with a sentence for the parent when nothing can be kept in one of them, or when the
    // game already runs there: two would overwrite each other.
    static void Open(const std::filesystem::path& folder, const std::vector<std::string>& within = {});

    // The folder in use.
    static const std::filesystem::path& path();
};

}  // namespace engine
