#include "game/bridge/writable_files.h"

#include <filesystem>

#include <gtest/gtest.h>

#include "engine/storage/data_folder.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using game::PAVEN::WritableFiles;

namespace {

class WritableFilesTest : public testing::Test {
 protected:
    WritableFilesTest() { DataFolder::Open(folder.path / "data"); }

    TemporaryFolder folder;
    const std::string root = (folder.path / "data").native();
    ErrorLines errors;
};

TEST_F(WritableFilesTest, FoldersEndWithASlashAndAreMadeWhenNamed) {
    EXPECT_EQ(WritableFiles::GetWritableFolderPath(), root + "/");
    for (const char* name : {"P004", "a/"}) {
        EXPECT_FALSE(WritableFiles::IsPathExist(name));
        EXPECT_EQ(WritableFiles::GetWritableFolderPath(name),
                  root + "/" + name + (std::string_view(name).ends_with('/') ? "" : "/"));
        EXPECT_TRUE(std::filesystem::is_directory(root + "/" + name));
    }
}

TEST_F(WritableFilesTest, FilesAreFoundUnderAllSpellingsOfTheirPath) {
    EXPECT_TRUE(WritableFiles::WriteFile("P008/new/x.png", std::string_view("\0\xff", 2)));
    for (const std::string& path :
         {std::string("P008/new/x.png"), root + "/P008/new/x.png", root + "/P008//new//x.png"}) {
        EXPECT_TRUE(WritableFiles::IsPathExist(path)) << path;
        EXPECT_EQ(WritableFiles::ReadFile(path), std::string("\0\xff", 2)) << path;
    }
    WritableFiles::DeleteFile("P008/new/x.png");
    WritableFiles::DeleteFile("P008/new/x.png");
    EXPECT_FALSE(WritableFiles::IsPathExist("P008/new/x.png"));

    EXPECT_TRUE(WritableFiles::WriteFile("copy" + root + "/x.png", ""));
    EXPECT_TRUE(std::filesystem::exists(root + "/copy" + root + "/x.png"));
    EXPECT_TRUE(errors.lines.empty());
}

TEST_F(WritableFilesTest, TextIsReadWithoutItsMark) {
    EXPECT_TRUE(WritableFiles::WriteFileString("log.txt", "\xEF\xBB\xBF风筝"));
    EXPECT_EQ(WritableFiles::ReadFileString("log.txt"), "风筝");
}

TEST_F(WritableFilesTest, AMissingFileIsLoggedWithWhereItShouldBe) {
    EXPECT_EQ(WritableFiles::ReadFileString("lost.txt"), std::nullopt);
    EXPECT_EQ(errors.lines, std::vector{"FILE NOT EXIST:" + root + "/lost.txt"});
}

TEST_F(WritableFilesTest, AFailedWriteSaysSoAndLeavesWhatWasThere) {
    EXPECT_TRUE(WritableFiles::WriteFile("drawing", "a boat"));
    EXPECT_FALSE(WritableFiles::WriteFile("drawing/below", "a fish"));
    EXPECT_FALSE(WritableFiles::CreatePath("drawing/folder"));
    EXPECT_EQ(WritableFiles::ReadFile("drawing"), "a boat");
    EXPECT_FALSE(errors.lines.empty());
}

}  // namespace
