#include "game/data/config_table.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/storage/object_graph.h"
#include "game/foundation/setting_asset.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// A package with tables of its own. The process has each table only once, so the tests share one that no page
// reads.
class Tables : public testing::Test {
 protected:
    void SetUp() override {
        folder.Put("SettingAsset.settings", "{}");
        Put("NpcShow", "", "Mix", "Mix:Red", "Mix:Red2", "Mixed");
        Put("NpcShow", "_Chinese", "Mix:Red", "Tip");
        Put("NpcShow", "_Twice", "Twice", "Twice");
        ASSERT_TRUE(Resources::Open(folder.path));
    }

    // The picture of each row says which file it is from.
    void Put(const std::string& table, const std::string& rest, auto... keys) {
        const std::string name = table + "Byte";
        Value::List rows;
        for (const char* key : {keys...}) {
            rows.push_back(Value::Record{
                {"$class", name + "+" + table}, {"newer", 1}, {"npcImage", rest}, {"key", key}});
        }
        const Value root = Value::Record{{"$class", name}, {"data", rows}};
        folder.Put("Config/" + name + rest + ".bytes", WriteObjectGraph(root));
    }

    static void Speak(PVLanguage language) { SettingReader::ScriptableObject()->Language = language; }

    static std::vector<std::string> Keys(const std::vector<NpcShowByte::RowRef>& rows) {
        std::vector<std::string> keys;
        for (const auto& row : rows) keys.push_back(row->key + row->npcImage);
        return keys;
    }

    TemporaryFolder folder;
    ErrorLines errors;
};

TEST_F(Tables, AreLookedUpInTheLanguageOfThePlayer) {
    const auto table = NpcShowByte::Instance();
    NpcShowByte::Reload("Config/NpcShowByte_Chinese", "");  // read, and dropped
    NpcShowByte::Reload("Config/NpcShowByte_Chinese", "chinese");

    Speak(PVLanguage::English);
    EXPECT_EQ(table->Tem("Mix", "Red"), table->Tem("Mix:Red"));
    EXPECT_EQ(table->Tem("Mix:Red")->npcImage, "");
    EXPECT_FALSE(table->Tem("Tip"));
    EXPECT_THAT(Keys(table->Lis("Mix")), ElementsAre("Mix", "Mix:Red", "Mix:Red2"));
    EXPECT_THAT(Keys(table->Lis("Mix", "Red")), ElementsAre("Mix:Red"));
    EXPECT_EQ(table->Lis().size(), 4);

    Speak(PVLanguage::Chinese);
    EXPECT_EQ(table->Tem("Mix:Red")->npcImage, "_Chinese");
    EXPECT_EQ(table->Tem("Mixed")->npcImage, "");
    EXPECT_THAT(Keys(table->Lis()), ElementsAre("Mix:Red_Chinese", "Tip_Chinese"));

    PAVEN::ConfigConstants::customKey = "english";
    EXPECT_EQ(table->Tem("Mix:Red")->npcImage, "");
    PAVEN::ConfigConstants::customKey = "";

    NpcShowByte::Unload("chinese");
    EXPECT_EQ(table->Lis().size(), 4);
    EXPECT_THAT(errors.lines, testing::IsEmpty());
}

TEST_F(Tables, BadFilesAreOneErrorWithTheirName) {
    SoundTemplateByte::Reload("", "");
    EXPECT_FALSE(SoundTemplateByte::Instance());
    EXPECT_THROW(SoundTemplateByte::Instance()->Tem("a"), std::exception);
    SoundTemplateByte::Reload("Config/NpcShowByte", "");
    const std::string missing = "Config/SoundTemplateByte not be FOUND!";
    EXPECT_THAT(errors.lines,
                ElementsAre(HasSubstr("Error Empty Path"), HasSubstr(missing), HasSubstr(missing),
                            HasSubstr("Config/NpcShowByte format not RIGHT!")));

    const std::string whole = ReadFile(folder.path / "Config/NpcShowByte.bytes").value();
    folder.Put("Config/Cut.bytes", whole.substr(0, whole.size() / 2));
    ASSERT_TRUE(Resources::Open(folder.path));
    try {
        NpcShowByte::Reload("Config/Cut", "");
        FAIL();
    } catch (const std::runtime_error& error) {
        EXPECT_THAT(error.what(), HasSubstr("Config/Cut"));
    }

    const auto table = NpcShowByte::Instance();
    EXPECT_THROW(NpcShowByte::Reload("Config/NpcShowByte_Twice", "twice"), std::runtime_error);
    EXPECT_FALSE(table->Dic().contains("twice"));
}

}  // namespace
