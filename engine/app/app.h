// The program as a whole, from its start to its orderly end.
#pragma once

#include <string>
#include <vector>

#include "engine/app/options.h"

namespace engine {

class App {
 public:
    // Takes the folder for what is kept, with the named ones in it, and opens the package and the screen.
    // False when one of them can't be had: the reason was printed then.
    static bool Open(const std::string& title, const Options& options,
                     const std::vector<std::string>& folders = {});
    // Runs frames until the end is asked for, then tells everything live, saves and closes. Answers what the
    // program ends with: 0 when all went well.
    static int Run();

    // Asks for the end. The frame under way is still finished.
    static void Quit();
    static bool quitting();

    // What the program was started with.
    static const Options& options();
    // The one to speak with the player: "en" or "zh".
    static std::string language();
    // Is it open on a real screen, for a person and not for a script?
    static bool isPlayedByHand();

    // In the background the game goes on, but nothing is drawn. Everything live is told, and what is kept is
    // saved.
    static void Background(bool on);
    static bool isInBackground();
    // Runs one frame, and keeps to 60 a second. Only what plays the program calls it.
    static void Frame();
};

}  // namespace engine
