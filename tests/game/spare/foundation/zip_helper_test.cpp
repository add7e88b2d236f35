/*
 * Packs folders, lists of files and pairs of names and contents into archives, and unpacks them
 * again in memory or into a folder. UnzipStream returns the names with their contents, which the
 * tests compare as a whole, so an entry too many fails as well. The other tests change or cut
 * archives and expect an exception, with nothing left on the disk.
 */
#include "game/spare/foundation/zip_helper.h"

#include <filesystem>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "tests/engine/temporary_folder.h"

namespace fs = std::filesystem;
using game::ZipHelper;
using testing::Pair;
using testing::UnorderedElementsAre;

TEST(ZipHelper, PacksAndUnpacksFolders) {
    TemporaryFolder folder;
    const std::string root = folder.path / "a";
    folder.Put("a/1.txt", "one");
    folder.Put("a/empty.txt", "");
    // The path of the root appears once more inside the root. A packer that removed it wherever it
    // occurs, and not just at the front, would spoil this name.
    folder.Put("a/b" + root + "/2.txt", std::string(100'000, '2'));
    // An empty folder leaves no entry, unlike the empty file.
    fs::create_directories(root + "/nothing");

    ZipHelper::CreateZip(root, (folder.path / "zips/a.zip").native());
    const std::string archive = *engine::ReadFile(folder.path / "zips/a.zip");
    EXPECT_LT(archive.size(), 2000u);
    EXPECT_THAT(ZipHelper::UnzipStream(archive),
                UnorderedElementsAre(Pair("1.txt", "one"), Pair("empty.txt", ""),
                                     Pair("b" + root + "/2.txt", std::string(100'000, '2'))));

    ZipHelper::UnzipFile((folder.path / "zips/a.zip").native(), (folder.path / "out/").native());
    EXPECT_EQ(engine::ReadFile(folder.path / "out/1.txt"), "one");

    // Here the names begin at the folder given second, so they keep the "a/" that was cut off
    // above.
    ZipHelper::CreateZip({root + "/1.txt", root + "/b"}, folder.path.native(),
                         (folder.path / "b.zip").native());
    EXPECT_THAT(ZipHelper::UnzipStream(*engine::ReadFile(folder.path / "b.zip")),
                UnorderedElementsAre(Pair("a/1.txt", "one"), Pair("a/b" + root + "/2.txt", testing::_)));
    // Of two entries with the same name the later one comes out.
    EXPECT_THAT(ZipHelper::UnzipStream(ZipHelper::CreateZip("", {{"a", "old"}, {"b", "b"}, {"a", "new"}})),
                UnorderedElementsAre(Pair("a", "new"), Pair("b", "b")));
}

TEST(ZipHelper, RefusesNamesThatLeaveTheFolder) {
    TemporaryFolder folder;
    const std::string out = folder.path / "out/";
    for (std::string name : {"../evil", "a/../../evil", "/evil12"}) {
        // The packer makes no absolute names, so its archive is changed.
        std::string archive = ZipHelper::CreateZip("", {{"good", "x"}, {std::string(name.size(), '?'), "x"}});
        // An archive holds the name twice, before the contents and in the directory at its end, so
        // the loop runs until no question marks are left. The length stays the same, which keeps
        // the offsets right.
        for (size_t at; (at = archive.find("???")) != archive.npos;) archive.replace(at, name.size(), name);
        EXPECT_THROW(ZipHelper::UnzipStream(archive, out), std::runtime_error) << name;
    }
    // The first two names would land here, beside "out". The good entry that comes before the bad
    // one isn't written either.
    EXPECT_TRUE(fs::is_empty(folder.path));
}

TEST(ZipHelper, RefusesDamagedArchives) {
    TemporaryFolder folder;
    const std::string archive = ZipHelper::CreateZip("", {{"a", "some text that is packed"}});
    for (size_t length = 7; length < archive.size(); length += 7)
        EXPECT_THROW(ZipHelper::UnzipStream(archive.substr(0, length)), std::runtime_error) << length;
    std::string flipped = archive;
    // A local header takes 30 bytes and the name one, so without extra fields this bit lies in the
    // packed text.
    flipped[36] ^= 4;
    EXPECT_THROW(ZipHelper::UnzipStream(flipped, (folder.path / "out/").native()), std::runtime_error);
    EXPECT_TRUE(fs::is_empty(folder.path));
    // The folder was just found empty, and its archive is valid but has no entries.
    EXPECT_TRUE(ZipHelper::UnzipStream(ZipHelper::CreateZip(folder.path.native())).empty());
    EXPECT_THROW(ZipHelper::UnzipFile("/no/such.zip", folder.path.native()), std::runtime_error);
}
