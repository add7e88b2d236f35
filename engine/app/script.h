// What plays in a person's place: lines that run one after the other, with times in seconds of the game.
//
//     wait for StartBtn 20          # until an active object of that name is there, and can be touched if
//                                   # it has a collider; fails after 20 s
//     tap StartBtn                  # an object's middle, or: tap 960 540 (pixels from the bottom left);
//                                   # fails when no finger can reach the object for 10 s
//     wait for Bed 20
//     wait 2.5
//     press 1 Npc001                # finger 1 comes down ...
//     move 1 Bed 0.5                # ... is at the bed half a second later ...
//     release 1                     # ... and goes up; several can be down at once
//     drag Npc001 Bed 0.5           # the same three with one finger
//     shot page.png
//     hear page.wav 10              # what would be heard from here on, for ten seconds
//     expect object Home            # or: expect no object Home
//     expect no log "failed:"       # or: expect log "GotoPage:P001"
//     fingers 100 5                 # a hundred random taps and drags a second, for five seconds
//     key escape
//     focus off
//     quit                          # or: die, as when the battery is empty
//
// A name can be a path ("Popup/Close"). What holds a blank stands in quotes.
#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace engine {

class Script {
 public:
    // Reads a file. Throws std::runtime_error with the first line that can't be understood, and why.
    explicit Script(const std::filesystem::path& file);

    // Runs the program until the lines are over. Throws std::runtime_error with the line that failed, and
    // why.
    void Play() const;

 private:
    struct Line {
        // "walk.txt, line 3: tap StartBtn"
        std::string text;
        // Empty for "quit".
        std::function<void()> run;
    };
    std::vector<Line> lines_;
};

}  // namespace engine
