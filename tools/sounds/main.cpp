// Makes one sound from its score, and may tell what can be known of it without hearing it.
#include <exception>
#include <filesystem>
#include <string>
#include <string_view>

#include <fmt/core.h>
#include <sys/resource.h>

#include "tools/files.h"
#include "tools/sounds/judge.h"
#include "tools/sounds/score.h"

namespace fs = std::filesystem;

namespace {

std::string Judge(const fs::path& score, const Sound& sound) {
    const std::string measures = fmt::format("{:28} {}", score.stem().string(), JudgeSound(sound));
    if (score.extension() != ".abc") return measures;
    const std::string notes = ReadBytes(score);
    return measures + JudgeVoices(notes) + JudgeHarmony(notes);
}

}  // namespace

int main(int argc, char** argv) {
    const bool judges = argc == 4 && std::string_view(argv[1]) == "--judge";
    if (argc != 3 && !judges) {
        fmt::print(stderr,
                   "usage: make-sound SCORE OGG-FILE\n"
                   "       make-sound --judge FOLDER SCORE\n");
        return 2;
    }
    // No sound needs as much, for itself or for a program that it starts. A note that never ends would.
    constexpr rlimit seconds{120, 120}, bytes{256 << 20, 256 << 20};
    setrlimit(RLIMIT_CPU, &seconds);
    setrlimit(RLIMIT_FSIZE, &bytes);
    const fs::path score = argv[judges ? 3 : 1];
    try {
        const Sound sound = PlayScore(score);
        WriteBytes(judges ? argv[2] / score.stem().concat(".ogg") : fs::path(argv[2]), PackSound(sound));
        if (judges) fmt::print("{}", Judge(score, sound));
        return 0;
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}{}\n", judges ? score.string() + ": " : "", error.what());
        return 1;
    }
}
