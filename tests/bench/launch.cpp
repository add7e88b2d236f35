#include <cstdlib>
#include <stdexcept>

#include <fmt/core.h>

#include "tests/bench/bench.h"
#include "tests/bench/unseen_screen.h"
#include "tests/engine/temporary_folder.h"

// The whole program, from its start until the launch screen is drawn for the first time and it has ended.
BENCH(launch) {
    const TemporaryFolder folder;
    folder.Put("look.txt", "wait for LaunchScreen 5");
    const std::string program = bench::ProgramFolder() / "kite-tale";
    const std::string command = fmt::format("cd '{}' && '{}' --headless --data data --script look.txt 2>log",
                                            folder.path.string(), program);
    report.Time("launch_screen", 700, [&] {
        if (std::system(command.c_str()) != 0) throw std::runtime_error("The launch screen did not come");
    });
}
