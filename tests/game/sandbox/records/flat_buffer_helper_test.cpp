#include "game/sandbox/records/flat_buffer_helper.h"

#include <sys/stat.h>

#include <functional>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/storage/data_folder.h"
#include "game/sandbox/records/extensions.h"
#include "game/sandbox/records/root_data.h"
#include "tests/engine/temporary_folder.h"

namespace fs = std::filesystem;
using namespace game::Sandbox;
using Texts = std::vector<std::string>;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr const char *things = "Things", *path = "Saves/One_P003.bytes";

struct FlatBufferHelperTest : testing::Test {
    FlatBufferHelperTest() { DataFolder::Open(folder.path); }

    static void Save(const Texts& names, const char* key = things) {
        RecordTable table;
        for (const std::string& name : names) {
            auto record = std::make_shared<SandboxObjectDataT>();
            record->Path = name;
            record->Variety = "Grown-up";
            record->BirthPlace = record->CurrentPlace = "P003";
            table.Add(Extensions::UpdateObjectId(*record), record);
        }
        FlatBufferHelper::Save(key, table, path);
    }
    static Texts Load(const char* key = things) {
        Texts names;
        const auto table = FlatBufferHelper::Load<RecordTable>(key, path);
        if (!table) return {"none"};
        for (const auto& [id, record] : *table) names.push_back(record->Path);
        return names;
    }
    static Texts LoadForeign() {
        return *FlatBufferHelper::Load<Texts>(FlatBufferHelper::foreignObjectListKey, path);
    }
    // Cuts off the end of a file.
    void Cut(const char* file) const {
        const std::string bytes = ReadFile(folder.path / file).value();
        WriteFile(folder.path / file, bytes.substr(0, bytes.size() / 2));
    }

    TemporaryFolder folder;
};

}  // namespace

TEST_F(FlatBufferHelperTest, EachPartIsReplacedAloneAndOthersStay) {
    EXPECT_EQ(FlatBufferHelper::GetFilePath("ObjectSerializeDatas/", "ObjectSerializeDatas_", "P001", "any"),
              "ObjectSerializeDatas/ObjectSerializeDatas_P001.bytes");
    EXPECT_THROW(Load(), std::runtime_error);
    Save({"B", "A"});
    FlatBufferHelper::Save(FlatBufferHelper::foreignObjectListKey, Texts{"x"}, path);
    EXPECT_THAT(Load(), ElementsAre("B", "A"));
    EXPECT_THAT(Load("Others"), ElementsAre("none"));

    // One list takes the place of all.
    Save({"C"}, "Others");
    EXPECT_THAT(Load(), ElementsAre("none"));
    EXPECT_THAT(LoadForeign(), ElementsAre("x"));
    FlatBufferHelper::DeleteKey(FlatBufferHelper::foreignObjectListKey, path);
    EXPECT_THAT(LoadForeign(), IsEmpty());
    EXPECT_THAT(Load("Others"), ElementsAre("C"));
    FlatBufferHelper::DeleteKey("Others", path);
    EXPECT_THAT(Load("Others"), ElementsAre("none"));
}

TEST_F(FlatBufferHelperTest, AMissingOrDamagedFileLeavesTheOneBefore) {
    Save({"Old"});
    Save({"New"});
    std::filesystem::remove(folder.path / path);
    EXPECT_THAT(Load(), ElementsAre("Old"));
    Save({"New"});
    Cut(path);
    EXPECT_THAT(Load(), ElementsAre("Old"));
    EXPECT_TRUE(std::filesystem::exists(folder.path / "Saves/One_P003.bytes.damaged"));

    // What is damaged never takes the place of what is whole.
    Save({"New"});
    Cut(path);
    Save({"Newer"});
    std::filesystem::remove(folder.path / path);
    EXPECT_THAT(Load(), ElementsAre("Old"));
}

TEST_F(FlatBufferHelperTest, AFileThatCanBeReadButIsWrongLeavesTheOneBefore) {
    const fs::path file = folder.path / path;
    const auto change = [&](const std::function<void(SandboxObjectDataT&)>& damage) {
        return [&file, damage] {
            RootDataT root = RootDataT::DeserializeFromBinary(ReadFile(file).value());
            damage(*root.SandboxObjectDataList[0].SandboxObjects[0]);
            WriteFile(file, root.SerializeToBinary());
        };
    };
    const std::pair<const char*, std::function<void()>> damages[] = {
        {"another room's", change([](auto& record) {
             record.BirthPlace = "P004";
             Extensions::UpdateObjectId(record);
         })},
        {"a letter of the id", change([](auto& record) { record.ObjectId[0]++; })},
        {"a letter of the path", change([](auto& record) { record.Path[0]++; })},
        {"no place", change([](auto& record) { record.CurrentPlace = "P00s"; })},
        {"a single bit",
         [&] {
             std::string bytes = ReadFile(file).value();
             bytes[bytes.find("Grown-up")] ^= 1;
             WriteFile(file, bytes);
         }},
        {"a pipe",
         [&] {
             fs::remove(file);
             mkfifo(file.c_str(), 0600);
         }},
        {"a link to itself", [&] {
             fs::remove(file);
             fs::create_symlink(file, file);
         }}};
    for (const auto& [name, damage] : damages) {
        Save({"Old"});
        Save({"New"});
        damage();
        EXPECT_THAT(Load(), ElementsAre("Old")) << name;
    }
}
