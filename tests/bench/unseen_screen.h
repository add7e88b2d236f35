// What is measured on a screen, and with the real package.
#pragma once

#include <filesystem>

namespace bench {

// A screen in memory with an empty scene. All scenes go with it.
class UnseenScreen {
 public:
    explicit UnseenScreen(int width = 1280, int height = 720);
    ~UnseenScreen();
    UnseenScreen(const UnseenScreen&) = delete;
    UnseenScreen& operator=(const UnseenScreen&) = delete;

    // Waits until all is there that was drawn so far.
    static void Finish();
};

// Where the program lies, with its package.
std::filesystem::path ProgramFolder();

}  // namespace bench
