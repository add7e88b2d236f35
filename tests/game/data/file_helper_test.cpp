#include "game/data/file_helper.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/storage/resources.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/network/web_server.h"
#include "tests/engine/temporary_folder.h"

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::UnorderedElementsAre;
namespace fs = std::filesystem;

namespace {

struct FileHelperTest : testing::Test {
    TemporaryFolder folder;
    const std::string place = folder.path;

    // All files below a folder.
    std::vector<std::string> In(const std::string& name) const {
        std::vector<std::string> files;
        std::error_code none;
        for (const auto& entry : fs::recursive_directory_iterator(folder.path / name, none))
            if (entry.is_regular_file()) files.push_back(entry.path().lexically_relative(folder.path / name));
        return files;
    }
};

}  // namespace

TEST_F(FileHelperTest, CopiesWhatComesWithThePackage) {
    WebServer server([](const WebServer::Request& request) -> WebServer::Answer {
        if (request.path == "/toys") return {.body = "from afar"};
        return {.status = 404, .body = "There is no such page."};
    });
    const std::string src = folder.Put("a b.txt", "kite"), dest = place + "/new/toys";
    const std::pair<std::string, std::string> cases[] = {
        {src, "kite"},
        {server.url("/toys"), "from afar"},
        {"file://" + src, "kite"},
        {"///" + src, "kite"},
        // A copy onto itself leaves it as it is, and so does one that fails.
        {dest, "kite"},
        {place + "/none", "kite"},
        {"///none", "kite"},
        {server.url("/none"), "kite"},
    };
    const ErrorLines errors;
    for (const auto& [from, content] : cases) {
        FileHelper::SyncCopyStreamingAssetsToFile(from, dest);
        EXPECT_EQ(ReadFile(dest), content) << from;
    }
    EXPECT_THAT(errors.lines,
                ElementsAre(HasSubstr(" src:file:///" + place + "/none dest:" + dest), "Not exist: ///none",
                            HasSubstr("404:" + server.url("/none") + " src:")));
}

TEST_F(FileHelperTest, ReadsTextsAndLists) {
    Resources::Open(folder.path);
    folder.Put("StreamingAssets/words.json",
               "\xEF\xBB\xBF"
               "Zoë");
    folder.Put("StreamingAssets/toys.plist",
               R"(<?xml version="1.0"?><!DOCTYPE plist><plist version="1.0"><dict>
        <key>name</key><string>Kite &amp; tail</string> <!-- <key> --> <key>sizes</key>
        <array><integer>-3</integer><real>0.5</real><true/><string/></array></dict></plist>)");
    folder.Put("wide.txt", std::string("\xFF\xFEK\0\xEB\0", 6));
    EXPECT_EQ(FileHelper::ReadStreamingAssetsFileAllText("words.json"), "Zoë");
    EXPECT_EQ(FileHelper::ReadFileAllText("file://" + place + "/StreamingAssets/words.json"), "Zoë");
    EXPECT_EQ(FileHelper::ReadFileAllText(place + "/wide.txt", Encoding::Unicode), "Kë");
    const Value toys = FileHelper::ReadStreamingAssetsPlist("toys.plist");
    EXPECT_EQ(toys["name"], "Kite & tail");
    EXPECT_EQ(toys["sizes"], (Value::List{-3, 0.5, true, ""}));

    const ErrorLines errors;
    EXPECT_EQ(FileHelper::ReadStreamingAssetsFileAllText("none.json"), "");
    EXPECT_TRUE(FileHelper::ReadStreamingAssetsPlistArray("words.json").empty());
    EXPECT_THAT(errors.lines, ElementsAre("File not exist at: " + place + "/StreamingAssets/none.json",
                                          HasSubstr("words.json is no property list")));
}

TEST_F(FileHelperTest, CopiesFoldersWithoutHarm) {
    for (const char* file : {"a.txt", "a.meta", "in/b.txt", "in/deep/c.txt", "skip/d.txt"})
        folder.Put(std::string("from/") + file, file);
    folder.Put("to/a.txt", "old");
    const std::string from = place + "/from", to = place + "/to";
    std::vector<std::string> told;
    const auto copy = [&](const std::string& target, bool cover) {
        told.clear();
        return FileHelper::CopyDirectoryAllChildren(from, target, {".meta"}, {"skip"}, cover,
                                                    [&](const std::string& file) { told.push_back(file); });
    };
    EXPECT_TRUE(copy(to, false));
    EXPECT_THAT(In("to"), UnorderedElementsAre("a.txt", "in/b.txt", "in/deep/c.txt"));
    EXPECT_THAT(told, UnorderedElementsAre(to + "/in/b.txt", to + "/in/deep/c.txt"));
    EXPECT_EQ(ReadFile(to + "/a.txt"), "old");
    EXPECT_TRUE(copy(to + "/", true));
    EXPECT_EQ(ReadFile(to + "/a.txt"), "a.txt");

    folder.Put("flat/old.txt", "old");
    EXPECT_TRUE(FileHelper::CopyDirectoryToFlatFolder(from + "/", place + "/flat", {".meta"}));
    EXPECT_THAT(In("flat"), UnorderedElementsAre("a.txt", "in_b.txt", "in_deep_c.txt", "skip_d.txt"));

    const ErrorLines errors;
    for (const std::string& bad : {from + "/", from + "/in/new"}) EXPECT_FALSE(copy(bad, true)) << bad;
    for (const std::string& bad : {from, from + "/in", place + "/"})
        EXPECT_FALSE(FileHelper::CopyDirectoryToFlatFolder(from, bad, {})) << bad;
    EXPECT_FALSE(FileHelper::CopyDirectoryToFlatFolder(place + "/none", to, {}));
    EXPECT_EQ(errors.lines.size(), 6);
    EXPECT_EQ(In("from").size(), 5);
    EXPECT_EQ(In("to").size(), 3) << "a copy of nothing empties its target";
}

TEST_F(FileHelperTest, MeasuresDeletesAndNamesFiles) {
    for (const char* file : {"in/a", "in/b", "in/deep/.c"}) folder.Put(file, std::string(1500, 'x'));
    folder.Put("check", "123456789");
    EXPECT_EQ(FileHelper::GetAllFileSize(place + "/in"), 3);
    EXPECT_EQ(FileHelper::GetAllFileSize(place + "/none"), 0);
    EXPECT_EQ(FileHelper::GetFileSize(place + "/in/a"), 1500);
    EXPECT_EQ(FileHelper::GetFileCrc(place + "/check"), 0xCBF43926);
    EXPECT_EQ(FileHelper::GetFileCrc(place + "/none"), 0);
    EXPECT_TRUE(FileHelper::DeleteFiles(place + "/in", "a"));
    EXPECT_FALSE(FileHelper::DeleteFiles(place + "/in", "a"));
    FileHelper::DeleteAllChild(place + "/in", FileAttributes::Directory);
    EXPECT_THAT(In("in"), ElementsAre("deep/.c"));
    FileHelper::DeleteAllChild(place + "/in/deep", FileAttributes::Hidden);
    EXPECT_THAT(In("in"), ElementsAre("deep/.c"));

    EXPECT_EQ(FileHelper::CreateFileName("{page}", 7, ".png", 3), "{page}007.png");
    EXPECT_EQ(FileHelper::GetPathWithoutExtension("a.b/toy.png"), "a.b/toy");
    EXPECT_EQ(FileHelper::AbsoluteToRelativePath("Toys", "C:\\Toys\\Toys\\kite"), "kite");
    EXPECT_EQ(FileHelper::AbsoluteToRelativePath("Toys", "/all/Toys"), "");
    EXPECT_EQ(FileHelper::AbsoluteToRelativePath("Beds", "/all/Toys"), "/all/Toys");
}
