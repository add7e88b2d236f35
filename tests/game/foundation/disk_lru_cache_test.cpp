#include "game/foundation/disk_lru_cache.h"

#include <filesystem>
#include <regex>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "game/foundation/lru_manager.h"
#include "game/foundation/setting_asset.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"

namespace fs = std::filesystem;
using namespace game;
using PVLibraryLRUCache::DiskLRUCache;
using testing::ElementsAre;

namespace {

struct DiskLRUCacheTest : testing::Test {
    TemporaryFolder folder;
    const std::string indexName = "lru_disk_map.z";

    DiskLRUCacheTest() {
        Resources::Open(folder.Put("package/SettingAsset.settings", "{}").parent_path());
        DataFolder::Open(folder.path);
        Preferences::Open(folder.path / "preferences.json");
        Build("1");
    }

    ~DiskLRUCacheTest() override { Preferences::Open({}); }  // its folder goes

    static void Build(const std::string& name) { SettingReader::ScriptableObject()->BuildTime = name; }

    // The files of the index, in its order, as a run that starts now would find them.
    std::string Index() const {
        Preferences::Open(folder.path / "preferences.json");
        std::string names;
        std::istringstream lines(Preferences::Text(indexName));
        for (std::string line; std::getline(lines, line);) names += line.substr(0, line.find('|')) + " ";
        return names;
    }
    bool IsThere(const char* file) const { return fs::exists(folder.path / file); }
};

std::string Bytes(size_t count) { return std::string(count, 'x'); }

}  // namespace

TEST_F(DiskLRUCacheTest, RemembersItsFiles) {
    DiskLRUCache store(1000);
    EXPECT_EQ(store.ReadFile("a", false), std::nullopt);
    EXPECT_TRUE(store.WriteFile("art\\sub//a.png", Bytes(5)));
    EXPECT_TRUE(store.WriteFileString("b.json", "Käse 🧀"));
    EXPECT_TRUE(
        std::regex_match(Preferences::Text(indexName), std::regex("art/sub/a.png\\|(\\d{18})\\|\\1\\|5\\|1\n"
                                                                  "b.json\\|(\\d{18})\\|\\2\\|7\\|1\n")))
        << Preferences::Text(indexName);

    Preferences::Open(folder.path / "preferences.json");
    DiskLRUCache next(1000);
    EXPECT_TRUE(next.HasKey("art/sub/a.png"));
    EXPECT_EQ(next.ReadFile("art/sub/a.png", false), Bytes(5));
    EXPECT_EQ(next.ReadFileString("b.json", false), "Käse 🧀");
    next.DeleteFile("b.json");
    EXPECT_FALSE(next.HasKey("b.json"));
    EXPECT_FALSE(IsThere("b.json"));
    EXPECT_EQ(Index(), "art/sub/a.png ");
}

TEST_F(DiskLRUCacheTest, MakesRoomForNewFiles) {
    DiskLRUCache store(1000);
    std::vector<std::string> deleted;
    store.OnFileDeleted = [&](const std::string& path) { deleted.push_back(path); };
    store.WriteFile("a", Bytes(400));
    store.WriteFile("b", Bytes(400));
    store.ReadFile("a", false);
    store.WriteFile("c", Bytes(300));
    EXPECT_THAT(deleted, ElementsAre("b"));
    EXPECT_FALSE(IsThere("b"));
    EXPECT_EQ(Index(), "a c ");

    // The old size still counts while a file is written anew.
    store.WriteFile("c", Bytes(500));
    EXPECT_THAT(deleted, ElementsAre("b", "a"));

    store.WriteFile("c", Bytes(1200));
    store.WriteFile("d", Bytes(1200));
    EXPECT_THAT(deleted, ElementsAre("b", "a", "c"));
    EXPECT_EQ(store.ReadFile("d", false)->size(), 1200u) << "one that is too large is kept all the same";
    EXPECT_EQ(store.EvictionCount(), 3);
}

TEST_F(DiskLRUCacheTest, DeletedFilesTakeNoRoom) {
    DiskLRUCache store(1000);
    store.WriteFile("a", Bytes(400));
    store.WriteFile("b", Bytes(600));
    store.DeleteFile("b");
    store.WriteFile("c", Bytes(600));
    EXPECT_TRUE(IsThere("a"));
}

TEST_F(DiskLRUCacheTest, DropsFilesOfOtherBuilds) {
    DiskLRUCache store(1000);
    for (const char* file : {"old", "ignored", "renewed"}) store.WriteFile(file, "1");
    Build("2");
    EXPECT_EQ(store.ReadFile("ignored", true), "1");
    EXPECT_EQ(store.ReadFile("old", false), std::nullopt);
    EXPECT_FALSE(IsThere("old"));
    store.WriteFile("renewed", "2");
    EXPECT_EQ(store.ReadFile("renewed", false), "2");
}

TEST_F(DiskLRUCacheTest, NeverDeletesWhatTheChildMade) {
    DiskLRUCache store(1000);
    store.WriteFile("dress.png", Bytes(600));
    store.WriteFileString("all.json", Bytes(600));
    store.WriteFile("other", Bytes(600));
    store.WriteFile("more", Bytes(600));
    EXPECT_FALSE(IsThere("other"));
    Build("2");
    EXPECT_EQ(store.ReadFile("dress.png", false), Bytes(600));
    EXPECT_EQ(store.ReadFileString("all.json", false), Bytes(600));
}

TEST_F(DiskLRUCacheTest, FindsItsFilesWhenTheirFolderHasMoved) {
    const std::string before = folder.path / "before/", after = folder.path / "after/";
    DataFolder::Open(before);
    Preferences::Open(before + "preferences.json");
    // As earlier builds wrote it.
    folder.Put("before/art/a", "1");
    Preferences::Set(before + indexName, before + "art/a|1|1|1|1\n");
    DiskLRUCache(10).WriteFile(before + "/art/b", "2");
    Preferences::Save();

    fs::rename(before, after);
    DataFolder::Open(after);
    Preferences::Open(after + "preferences.json");
    DiskLRUCache store(10);
    for (const char* file : {"art/a", "art/b"}) {
        EXPECT_TRUE(store.HasKey(after + file));
        EXPECT_TRUE(store.HasKey(file));
    }
    EXPECT_EQ(store.ReadFile(after + "art/b", false), "2");
}

TEST_F(DiskLRUCacheTest, LosesNothingWhenAFileCanNotBeWritten) {
    DiskLRUCache store(10);
    store.WriteFile("a", Bytes(8));
    fs::create_directories(folder.path / "taken/by/a/folder");
    EXPECT_FALSE(store.WriteFile("taken/by", Bytes(8)));
    EXPECT_FALSE(store.WriteFileString("a/b", Bytes(8)));
    EXPECT_FALSE(store.HasKey("taken/by"));
    EXPECT_EQ(store.ReadFile("a", false), Bytes(8));
}

TEST_F(DiskLRUCacheTest, PassesOverDamagedLines) {
    for (const char* file : {"good", "four", "text", "minus"}) folder.Put(file, "12345");
    Preferences::Set(
        indexName,
        "good|1|1|5|1\nshort|1|1\n\ntext|1|1|5x|1\nminus|1|1|-5|1\nhuge|1|1|99999999999999999999|1\n"
        "large|1|1|9000000000000000000|1\n|||\ngood|1|1|999|1\nfour|1|1|5\nlast|1|1|5|1|more");
    ErrorLines errors;
    DiskLRUCache store(20);
    EXPECT_EQ(errors.lines.size(), 6u);
    EXPECT_TRUE(store.HasKey("good") && store.HasKey("four") && store.HasKey("last"));
    EXPECT_FALSE(store.HasKey("text") || store.HasKey("minus"));
    store.WriteFile("new", Bytes(5));
    EXPECT_EQ(Index(), "good four last new ");
    store.WriteFile("newer", Bytes(5));
    EXPECT_EQ(Index(), "newer four last new ");
    EXPECT_EQ(store.ReadFile("last", false), std::nullopt);
    EXPECT_EQ(Index(), "newer four new ");
}

TEST_F(DiskLRUCacheTest, LeavesPathsOutThatTheIndexCanNotHold) {
    DiskLRUCache store(10);
    for (const char* file : {"a|b", "a\nb"}) {
        EXPECT_TRUE(store.WriteFile(file, Bytes(8)));
        EXPECT_FALSE(store.HasKey(file));
    }
    store.WriteFile("c", Bytes(8));
    EXPECT_EQ(store.ReadFile("a|b", false), Bytes(8));
    EXPECT_EQ(Index(), "c ");
}

TEST_F(DiskLRUCacheTest, StandsBehindOneManager) {
    LRUManager::Release();
    LRUManager& manager = LRUManager::Instance();
    manager.WriteFile("a", Bytes(1 << 19));
    manager.WriteFileString("b", Bytes(1 << 19));
    manager.ResizeMaxCache(1);
    EXPECT_TRUE(manager.HasKey("a"));
    manager.WriteFile("c", "c");
    EXPECT_FALSE(manager.HasKey("a"));
    EXPECT_EQ(manager.ReadFileString("c", false), "c");
    LRUManager::Release();
}
