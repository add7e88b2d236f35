// The program as a whole, from its start to its orderly end.
#pragma once

#include <string>

#include "engine/app/options.h"

namespace engine {

class App {
public:
    // Takes the writable folder, opens the package and the screen. False when one of them can't be had: the reason was
    // printed.
    static bool Open(const std::string& title, const Options& options);
    // Runs frames until the end is asked for, then tells everything live, saves and closes. Answers what the program
    // ends with: 0 when all went well.
    static int Run();
    // Asks for the end. This frame is still finished.
    static void Quit();
    static bool quitting();

    static const Options& options();
};

}  // namespace engine
