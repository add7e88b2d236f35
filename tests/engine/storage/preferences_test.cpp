#include "engine/storage/preferences.h"

#include <sys/stat.h>

#include <chrono>
#include <thread>

#include <gtest/gtest.h>

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "tests/engine/temporary_folder.h"

namespace fs = std::filesystem;
using namespace engine;

namespace {

struct PreferencesTest : testing::Test {
    TemporaryFolder folder;
    const fs::path file = folder.path / "preferences.json";
};

// Does the file hold the text, now or very soon?
bool SoonHolds(const fs::path& file, std::string_view text) {
    for (int tries = 0; tries < 1000; tries++) {
        if (fs::exists(file) && ReadFile(file)->find(text) != std::string::npos) return true;
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    return false;
}

}  // namespace

TEST_F(PreferencesTest, AreThereInTheNextRun) {
    Preferences::Open(file);
    EXPECT_EQ(Preferences::Int("coins", 3), 3);
    Preferences::Set("coins", -7);
    Preferences::Set("volume", 0.1f);
    Preferences::Set("name", "Zoë \"Z\"\n");
    Preferences::Set("gone", 1);
    Preferences::Remove("gone");
    EXPECT_EQ(Preferences::Int("coins"), -7);
    EXPECT_TRUE(Preferences::Save());

    Preferences::Open(file);
    EXPECT_EQ(Preferences::Int("coins"), -7);
    EXPECT_EQ(Preferences::Float("volume"), 0.1f);
    EXPECT_EQ(Preferences::Text("name"), "Zoë \"Z\"\n");
    EXPECT_FALSE(Preferences::Has("gone"));
    EXPECT_NE(ReadFile(file)->find("\"volume\": 0.1\n"), std::string::npos) << "people can't read it";
}

TEST_F(PreferencesTest, OfAnotherKindReadAsTheFallback) {
    folder.Put("preferences.json",
               R"({"text": "5", "fraction": 1.5, "large": 5000000000, "whole": 2, "list": [1]})");
    Preferences::Open(file);
    for (const char* name : {"text", "fraction", "large", "list", "missing"})
        EXPECT_EQ(Preferences::Int(name, 9), 9) << name;
    for (const char* name : {"text", "list"}) EXPECT_EQ(Preferences::Float(name, 9), 9) << name;
    for (const char* name : {"fraction", "whole", "list"})
        EXPECT_EQ(Preferences::Text(name, "x"), "x") << name;
    EXPECT_EQ(Preferences::Float("whole"), 2);
}

TEST_F(PreferencesTest, DamagedOnesAreSetAside) {
    for (const char* content : {"{\"coins\": 5", "[1, 2]", ""}) {
        folder.Put("preferences.json", content);
        Preferences::Open(file);
        EXPECT_EQ(Preferences::Int("coins"), 0);
        Preferences::Set("coins", 1);
        EXPECT_TRUE(Preferences::Save());
    }
    EXPECT_EQ(ReadFile(folder.path / "preferences.json.damaged"), "{\"coins\": 5");
    EXPECT_EQ(ReadFile(folder.path / "preferences.json.damaged2"), "[1, 2]");

    fs::remove(file);
    ASSERT_EQ(mkfifo(file.c_str(), 0600), 0);
    Preferences::Open(file);
    EXPECT_FALSE(fs::exists(file)) << "a pipe would keep the game waiting for ever";
}

TEST_F(PreferencesTest, ThatCanNotBeReadAreLeftAlone) {
    fs::create_directory(file);  // not even the system's administrator can read this as a file
    Preferences::Open(file);
    Preferences::Set("coins", 1);
    EXPECT_EQ(Preferences::Int("coins"), 1);
    EXPECT_FALSE(Preferences::Save());
    EXPECT_TRUE(fs::is_directory(file));
    EXPECT_EQ(std::distance(fs::directory_iterator(folder.path), {}), 1);
}

TEST_F(PreferencesTest, AreWrittenAtMostEveryHalfSecond) {
    Clock::Step(0.1);
    Preferences::Open(file);
    Preferences::SaveIfDue();
    EXPECT_FALSE(fs::exists(file)) << "nothing had changed";

    Preferences::Set("coins", 1);
    Preferences::SaveIfDue();
    EXPECT_TRUE(SoonHolds(file, "\"coins\": 1"));
    EXPECT_TRUE(Preferences::Save()) << "it was not quite done";
    const auto written = fs::last_write_time(file);

    Preferences::Set("coins", 2);
    for (int frame = 0; frame < 4; frame++) {
        Clock::BeginFrame();
        Preferences::SaveIfDue();
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    EXPECT_EQ(fs::last_write_time(file), written);

    for (int frame = 0; frame < 2; frame++) {
        Clock::BeginFrame();
        Preferences::SaveIfDue();
    }
    EXPECT_TRUE(SoonHolds(file, "\"coins\": 2"));
    Clock::Step(0);
}

TEST_F(PreferencesTest, AreKeptForTheNextTryWhenTheyCanNotBeWritten) {
    const fs::path away = folder.path / "stick" / "preferences.json";
    Preferences::Open(away);
    Preferences::Set("coins", 4);
    EXPECT_FALSE(Preferences::Save());
    fs::create_directory(away.parent_path());
    EXPECT_TRUE(Preferences::Save());
    EXPECT_TRUE(SoonHolds(away, "\"coins\": 4"));
}
