// What the program was asked for when it was started.
#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>

#include "engine/screen/screen.h"

namespace engine {

struct Options {
    ScreenKind screen = ScreenKind::Full;
    // In pixels; a full screen has its own.
    int width = 1920, height = 1080;
    // Where the program may write; empty stands for the player's usual folder.
    std::filesystem::path data;
    // The scenes, pictures and sounds; empty stands for the folder "package" beside the program.
    std::filesystem::path package;
    // What plays in a person's place; empty when a person does.
    std::filesystem::path script;
    // Makes chance repeat itself.
    std::optional<uint64_t> seed;
    // "en" or "zh"; empty follows the machine.
    std::string language;
    // Through whom the program reached the player.
    std::string channel;
    // Are the developers' tools within reach?
    bool developer = false;
};

// Reads the command line. Nothing when it can't be understood: what can be said was printed then.
std::optional<Options> ReadOptions(int count, char** words);

}  // namespace engine
