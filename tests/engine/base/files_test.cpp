#include "engine/base/files.h"

#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <thread>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "tests/engine/temporary_folder.h"

namespace fs = std::filesystem;
using namespace engine;

TEST(Files, AreReadAsTheyWereWritten) {
    TemporaryFolder folder;
    for (const std::string& content :
         {std::string(), std::string("a\0\r\n\xff", 5), std::string(300'000, 'x')}) {
        EXPECT_TRUE(WriteFile(folder.path / "file", content));
        EXPECT_EQ(ReadFile(folder.path / "file"), content);
    }
}

TEST(Files, OnlyAMissingOneIsReadInSilence) {
    TemporaryFolder folder;
    EXPECT_EQ(ReadFile(folder.path / "missing"), std::nullopt);
    EXPECT_FALSE(WasLogged("missing"));
    EXPECT_EQ(ReadFile(folder.path), std::nullopt);
    EXPECT_TRUE(WasLogged(folder.path.string() + " can't be read"));
}

TEST(Files, SurviveAnEndInTheMiddleOfWriting) {
    TemporaryFolder folder;
    const fs::path file = folder.path / "drawing";
    const std::string one(3'000'000, '1'), two(2'000'000, '2');
    ASSERT_TRUE(WriteFile(file, one));

    int ofTheChild = 0;
    // On a slow disk, only the longer rounds see the child write.
    for (int round = 0; round < 40 || (ofTheChild == 0 && round < 400); round++) {
        pid_t child = fork();
        ASSERT_GE(child, 0);
        if (child == 0) {
            while (true) {
                WriteFile(file, two);
                WriteFile(file, one);
            }
        }
        std::this_thread::sleep_for(std::chrono::microseconds(500 * round));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);

        std::string found = ReadFile(file).value_or("");
        ASSERT_TRUE(found == one || found == two)
            << "round " << round << " left " << found.size() << " bytes";
        ofTheChild += found == two;
    }
    EXPECT_GT(ofTheChild, 0) << "no round met a child that wrote";
    EXPECT_TRUE(WriteFile(file, "later")) << "what a dead writer left behind is in the way";
}

TEST(Files, StayAsTheyWereWhenTheDiskIsFull) {
    TemporaryFolder folder;
    const fs::path file = folder.Put("drawing", "the old one");
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    rlimit small{100'000, before.rlim_max};

    setrlimit(RLIMIT_FSIZE, &small);
    bool written = WriteFile(file, std::string(200'000, 'x'));
    setrlimit(RLIMIT_FSIZE, &before);

    EXPECT_FALSE(written);
    EXPECT_TRUE(WasLogged(file.string() + " can't be written: File too large"));
    EXPECT_EQ(ReadFile(file), "the old one");
    EXPECT_EQ(std::distance(fs::directory_iterator(folder.path), {}), 1) << "a half-written file was left";
}

TEST(Files, AreReplacedBehindTheirLinks) {
    TemporaryFolder folder;
    const fs::path file = folder.Put("on the big disk/save", "old");
    fs::create_symlink("on the big disk/save", folder.path / "near");
    fs::create_symlink(folder.path / "near", folder.path / "far");

    EXPECT_TRUE(WriteFile(folder.path / "far", "new"));
    EXPECT_EQ(ReadFile(file), "new");
    EXPECT_TRUE(fs::is_symlink(folder.path / "far"));
    EXPECT_TRUE(fs::is_symlink(folder.path / "near"));
}

TEST(Files, SetAsideNeverHideEachOther) {
    TemporaryFolder folder;
    for (const char* content : {"first", "second", "third"}) {
        EXPECT_TRUE(SetAside(folder.Put("save", content)));
        EXPECT_FALSE(fs::exists(folder.path / "save"));
    }
    EXPECT_EQ(ReadFile(folder.path / "save.damaged"), "first");
    EXPECT_EQ(ReadFile(folder.path / "save.damaged2"), "second");
    EXPECT_EQ(ReadFile(folder.path / "save.damaged3"), "third");
    EXPECT_FALSE(SetAside(folder.path / "save")) << "there was none";
}
