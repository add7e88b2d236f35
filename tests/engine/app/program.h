// The real program, in a folder of its own, played by scripts.
#pragma once

#include <sys/wait.h>

#include <cstdio>
#include <cstdlib>
#include <string>

#include <fmt/core.h>
#include <gtest/gtest.h>

#include "tests/engine/temporary_folder.h"

class Program : public testing::Test {
 protected:
    struct Ended {
        int code;
        std::string lastLine;
        // Errors are always in it, other lines only while the log is on.
        std::string output;
    };

    Ended Run(const std::string& arguments) const {
        const std::string command =
            fmt::format("cd '{}' && timeout --signal=KILL {} '{}' --headless --size {} --data data {} 2>&1",
                        place.path.string(), killedAfter, program, size, arguments);
        FILE* output = popen(command.c_str(), "r");
        std::string text;
        for (int letter; (letter = fgetc(output)) != EOF;) text += static_cast<char>(letter);
        const int status = pclose(output);
        if (text.ends_with('\n')) text.pop_back();
        return {WIFEXITED(status) ? WEXITSTATUS(status) : -1, text.substr(text.rfind('\n') + 1), text};
    }

    Ended Play(const std::string& script) const {
        place.Put("play.txt", script);
        return Run("--seed 7 --script play.txt");
    }

    TemporaryFolder place;
    std::string program = getenv("KITE_PROGRAM");
    // Small pictures are drawn quickly.
    std::string size = "192x108";
    // In seconds; 0 lets it live.
    double killedAfter = 0;
};
