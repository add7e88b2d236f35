#include "tools/content/sounds.h"

#include "tools/files.h"
#include "tools/programs.h"

namespace fs = std::filesystem;

namespace {

// A program of its own, so that it rarely changes. It stands beside this one.
fs::path MakeSound() { return fs::read_symlink("/proc/self/exe").replace_filename("make-sound"); }

}  // namespace

bool IsScore(const fs::path& source) { return source.extension() == ".sco" || source.extension() == ".abc"; }

std::string ScoreState(const fs::path& score) {
    static const std::string maker = Fingerprint(ReadBytes(MakeSound()));
    std::string all = maker + ReadBytes(score);
    if (score.extension() == ".sco") all += ReadBytes(score.parent_path().parent_path() / "instruments.orc");
    return Fingerprint(all);
}

std::string PackScore(const fs::path& score) {
    const MemoryFile sound;
    Run({MakeSound(), score, sound.path()});
    return sound.Read();
}
