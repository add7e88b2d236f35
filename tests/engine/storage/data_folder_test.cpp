#include "engine/storage/data_folder.h"

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "tests/engine/temporary_folder.h"

namespace fs = std::filesystem;
using namespace engine;
using testing::HasSubstr;

namespace {

// What the parent is told when the folder can't be taken; empty when it can.
std::string TryToOpen(const fs::path& folder, const std::vector<std::string>& within = {}) {
    try {
        DataFolder::Open(folder, within);
        return "";
    } catch (const std::runtime_error& error) {
        return error.what();
    }
}

}  // namespace

TEST(DataFolder, StandsWhereTheDesktopKeepsSuchThings) {
    setenv("HOME", "/people/zoe", true);
    unsetenv("XDG_DATA_HOME");
    EXPECT_EQ(DataFolder::Usual("Kite Tale"), "/people/zoe/.local/share/kite-tale");
    setenv("XDG_DATA_HOME", "relative", true);
    EXPECT_EQ(DataFolder::Usual("Kite Tale"), "/people/zoe/.local/share/kite-tale");
    setenv("XDG_DATA_HOME", "/data/zoe", true);
    EXPECT_EQ(DataFolder::Usual("Kite Tale"), "/data/zoe/kite-tale");
}

TEST(DataFolder, BelongsToOneGameAtATime) {
    TemporaryFolder place;
    const fs::path folder = place.path / "new/game";
    int ready[2];
    ASSERT_EQ(pipe(ready), 0);
    pid_t other = fork();
    if (other == 0) {
        char opened = TryToOpen(folder).empty() ? 'y' : 'n';
        _exit(write(ready[1], &opened, 1) == 1 ? pause() : 1);
    }
    char opened = 0;
    ASSERT_EQ(read(ready[0], &opened, 1), 1);
    EXPECT_EQ(opened, 'y');
    EXPECT_THAT(TryToOpen(folder), HasSubstr("already open"));

    kill(other, SIGKILL);
    waitpid(other, nullptr, 0);
    EXPECT_EQ(TryToOpen(folder), "") << "the lock outlived its game";
    EXPECT_EQ(DataFolder::path(), folder);
    EXPECT_EQ(TryToOpen(place.path / "./new//game/"), "");
    EXPECT_EQ(DataFolder::path().native(), folder.native()) << "what is kept would not be found again";
}

TEST(DataFolder, TellsWhyNothingCanBeKept) {
    TemporaryFolder place;
    fs::create_symlink("/dev/full", place.path / "trial");
    EXPECT_THAT(TryToOpen(place.path), HasSubstr("disk is full"));

    EXPECT_THAT(TryToOpen(place.Put("file", "") / "game"), HasSubstr("can't be used"));

    TemporaryFolder foreign;
    fs::permissions(foreign.Put("lock", ""), fs::perms::all);  // from an earlier start
    fs::permissions(foreign.path, fs::perms(0555));
    const uid_t self = geteuid(), nobody = 65534;
    // Nothing is forbidden to the administrator.
    if (self == 0) ASSERT_EQ(seteuid(nobody), 0);
    EXPECT_THAT(TryToOpen(foreign.path), HasSubstr("may not write"));
    EXPECT_THAT(TryToOpen(foreign.path / "game"), HasSubstr("may not write"));
    if (self == 0) ASSERT_EQ(seteuid(self), 0);

    // So it is for a folder within.
    TemporaryFolder own;
    own.Put("Rooms", "");
    EXPECT_THAT(TryToOpen(own.path, {"Others", "Rooms"}), HasSubstr("Rooms can't be used"));
    EXPECT_EQ(TryToOpen(own.path, {"Others"}), "");
}
