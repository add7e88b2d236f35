#include <sys/wait.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/checksum.h"
#include "engine/base/files.h"
#include "engine/base/value.h"
#include "engine/drawing/dyn_file.h"
#include "engine/screen/picture.h"
#include "engine/storage/object_graph.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
namespace fs = std::filesystem;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

constexpr std::string_view circle = R"(<svg xmlns="http://www.w3.org/2000/svg" width="20" height="30">
    <circle cx="10" cy="10" r="9"/></svg>)";

class ContentBuilder : public testing::Test {
 protected:
    fs::path Put(std::string_view name, std::string_view text) {
        return folder_.Put("content/" + std::string(name), text);
    }

    // What it said, and how it ended.
    std::pair<std::string, int> Build() { return Run("content " + package_.string()); }
    std::pair<std::string, int> Run(const std::string& words) {
        const fs::path builder = fs::path(std::getenv("KITE_PACKAGE_DIR")).parent_path() / "build-content";
        const std::string folder = folder_.path.string();
        FILE* run = popen(("cd " + folder + " && " + builder.string() + " " + words + " 2>&1").c_str(), "r");
        std::string said;
        for (int c = getc(run); c != EOF; c = getc(run)) said += static_cast<char>(c);
        return {said, WEXITSTATUS(pclose(run))};
    }

    std::string Product(std::string_view name) { return ReadFile(package_ / name).value_or("none"); }

 private:
    TemporaryFolder folder_;

 protected:
    const fs::path package_ = folder_.path / "package";
};

TEST_F(ContentBuilder, MirrorsTheSourcesAndMakesOnlyWhatChanged) {
    Put("Rooms/Bed.prefab.json", "{\n  // a comment\n  \"name\": \"Bed\"\n}");
    Put("Rooms/Bed.svg", circle);
    const fs::path note = Put("Old/Note.txt", "one");
    ASSERT_EQ(Build(), std::pair(std::string(), 0));
    EXPECT_EQ(Product("Rooms/Bed.prefab"), R"({"name":"Bed"})");
    EXPECT_THAT(Product("Rooms/Bed.dyn"), StartsWith("KDYN"));
    EXPECT_EQ(Product("Old/Note.txt"), "one");

    const auto before = fs::last_write_time(package_ / "Rooms/Bed.dyn");
    fs::remove(note);
    Put("Rooms/Bed.prefab.json", "{}");
    ASSERT_EQ(Build().second, 0);
    EXPECT_EQ(Product("Rooms/Bed.prefab"), "{}");
    EXPECT_EQ(fs::last_write_time(package_ / "Rooms/Bed.dyn"), before);
    EXPECT_FALSE(fs::exists(package_ / "Old"));
}

TEST_F(ContentBuilder, DrawingsStandInPictures) {
    const auto draw = [&](std::string_view color) {
        Put("Drawings/Apple.svg", R"(<!-- Red, or not. -->
            <svg xmlns="http://www.w3.org/2000/svg" width="136" height="128" viewBox="0 0 136 128">
            <rect width="136" height="128" fill=")" +
                                      std::string(color) + R"("/></svg>)");
    };
    draw("#ff0000");
    Put("Basket.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="136" height="128">
        <image href="drawing:Apple" x="68" y="64" width="68" height="64"/></svg>)");
    ASSERT_EQ(Build().first, "");
    EXPECT_FALSE(fs::exists(package_ / "Drawings"));
    const auto picture = [&] { return Picture::Decode(DynFile::Read(Product("Basket.dyn")).png); };
    EXPECT_EQ(picture().width, 69);
    EXPECT_EQ(picture().At(30, 30).r, 255);

    draw("#0000ff");
    ASSERT_EQ(Build().first, "");
    EXPECT_EQ(picture().At(30, 30).b, 255);
}

TEST_F(ContentBuilder, PicturesLoseTheirClearEdges) {
    const struct {
        std::string name, attributes, content;
        int width, height;
        Vec2 offset;
    } cases[] = {
        // One clear pixel stays around what can be seen, but none comes where there was none.
        {"Island", "", R"(<rect x="5" y="10" width="10" height="4"/>)", 12, 6, {-10, 3}},
        {"Corner", "", R"(<rect x="30" y="20" width="10" height="10"/>)", 11, 11, {14.5f, -9.5f}},
        {"Stretched", R"(data-border="1 2 3 4")", R"(<rect x="5" width="9" height="9"/>)", 40, 30, {0, 0}},
        {"Hinged", R"(data-pivot="0.5 0")", R"(<rect x="5" width="9" height="9"/>)", 40, 30, {0, 0}},
        {"Nothing", "", "", 1, 1, {0.5f, 0.5f}},
    };
    for (const auto& [name, attributes, content, width, height, offset] : cases) {
        Put(name + ".svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="30" )" + attributes +
                               ">" + content + "</svg>");
    }
    ASSERT_EQ(Build().first, "");
    for (const auto& [name, attributes, content, width, height, offset] : cases) {
        const std::string bytes = Product(name + ".dyn");
        const DynFile file = DynFile::Read(bytes);
        const DynFile::Part& part = file.spriteInfos.at(0);
        EXPECT_EQ(Picture::Decode(file.png).width, width) << name;
        EXPECT_EQ(Vec2(file.width, file.height), Vec2(width, height)) << name;
        EXPECT_EQ(Vec2(file.originWidth, file.originHeight), Vec2(40, 30)) << name;
        EXPECT_EQ(file.offset, offset) << name;
        EXPECT_EQ(part.name, name);
        EXPECT_EQ(part.rect, Vec4(0, 0, width, height)) << name;
        EXPECT_EQ(part.border, name == "Stretched" ? Vec4(1, 2, 3, 4) : Vec4(0)) << name;
        EXPECT_EQ(part.pivot, name == "Hinged" ? Vec2(0.5f, 0) : Vec2(0.5f)) << name;
    }
}

TEST_F(ContentBuilder, LayersOfADrawingAreCutAlike) {
    Put("Dress.layers.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="40">
        <defs><g id="dot"><circle r="2"/></g></defs>
        <!-- <g id="none"/> -->
        <g id="Board"><circle cx="20" cy="20" r="9"/></g>
        <g id="Line"><g><use href="#dot" x="12" y="20"/></g></g></svg>)");
    ASSERT_EQ(Build(), std::pair(std::string(), 0));
    const std::string boardFile = Product("Board.dyn"), lineFile = Product("Line.dyn");
    const DynFile board = DynFile::Read(boardFile), line = DynFile::Read(lineFile);
    EXPECT_EQ(std::pair(board.width, board.height), std::pair(21, 20));
    EXPECT_EQ(std::pair(line.width, line.height), std::pair(21, 20));
    const Picture drawn = Picture::Decode(line.png);
    EXPECT_EQ(drawn.At(3, 10).a, 255);
    EXPECT_EQ(drawn.At(10, 10).a, 0);
}

TEST_F(ContentBuilder, ScoresBecomeSoundsAndAreNotPlayedAgainWhileTheirTextIsTheSame) {
    const std::string orchestra = R"(
sr = 48000
ksmps = 16
nchnls = 1
0dbfs = 1
instr knock
  out poscil(expon(p4, p3, 0.001), 400)
endin
)";
    const std::string knock = "i \"knock\" 0 0.1 0.5\n";
    const std::string tune = "X:1\nM:4/4\nL:1/4\nK:C\n%%MIDI program 71\nCEGc|\n";
    Put("Sounds/instruments.orc", orchestra);
    Put("Sounds/Things/Knock.sco", knock);
    Put("Sounds/Music/Tune.abc", tune);
    ASSERT_EQ(Build(), std::pair(std::string(), 0));
    EXPECT_THAT(Product("Sounds/Things/Knock.ogg"), StartsWith("OggS"));
    EXPECT_THAT(Product("Sounds/Music/Tune.ogg"), StartsWith("OggS"));
    EXPECT_EQ(Product("Sounds/instruments.orc"), "none");

    const auto madeAt = [&](const char* name) { return fs::last_write_time(package_ / "Sounds" / name); };
    const auto knockBefore = madeAt("Things/Knock.ogg"), tuneBefore = madeAt("Music/Tune.ogg");
    Put("Sounds/Things/Knock.sco", knock);
    ASSERT_EQ(Build().first, "");
    EXPECT_EQ(madeAt("Things/Knock.ogg"), knockBefore);

    Put("Sounds/instruments.orc", orchestra + "; tuned\n");
    ASSERT_EQ(Build().first, "");
    EXPECT_GT(madeAt("Things/Knock.ogg"), knockBefore);
    EXPECT_EQ(madeAt("Music/Tune.ogg"), tuneBefore);
}

TEST_F(ContentBuilder, TablesGetAllTheirColumns) {
    Put("Config/Strings_Chinese.table.json", R"([{"text": "你好", "key": "Hello"}])");
    Put("Config/PetInfoTemplate.table.json", R"([{"key": "Cow", "updateExp": 5}])");
    ASSERT_EQ(Build().first, "");
    const auto read = [&](const char* name) { return WriteJson(ReadObjectGraph(Product(name))); };
    EXPECT_EQ(read("Config/StringsByte_Chinese.bytes"),
              R"({"$class":"StringsByte","data":[{"$class":"StringsByte+Strings","key":"Hello","remark":"",)"
              R"("text":"你好"}]})");
    EXPECT_THAT(read("Config/PetInfoTemplateByte.bytes"), HasSubstr(R"("updateExp":5,"remark":"")"));
}

TEST_F(ContentBuilder, WorldsKnowTheirFurnitureAndNumberTheirThings) {
    Put("Box.prefab.json",
        R"({"components": {"Sandbox.SandboxObject": {"variety": "Container"}}, "children": [
        {"name": "Inside", "components": {"Sandbox.SandboxSlot": {"slotTag": "Platform"}}}]})");
    Put("Scenes/P003Bed.scene.json", R"([{"name": "Game", "children": [
        {"template": "Box", "name": "Right", "position": [3, 0]}, {"template": "Box", "name": "Left", "position": [-3, 0]}]}])");
    Put("P003.world.json",
        R"([{"template": "Box"}, {"furniture": "Right", "holds": {"Inside": [{"template": "Box"}]}}])");
    ASSERT_EQ(Build().first, "");
    const auto world = [&] { return Product("ObjectSerializeDatas/ProjectObjectSerializeDatas_P003.bytes"); };
    for (const char* text : {"Container", "Sandbox.SandboxBehaviourPlace", "Box.prefab_P003_0",
                             "Box.prefab_P003_1", "Box.prefab_P003_-2"})
        EXPECT_THAT(world(), HasSubstr(text));

    // It goes by the scene, also when only that was changed.
    Put("Scenes/P003Bed.scene.json", R"([{"template": "Box", "name": "Right", "position": [3, 0]}])");
    ASSERT_EQ(Build().first, "");
    EXPECT_THAT(world(), HasSubstr("Box.prefab_P003_-1"));
}

TEST_F(ContentBuilder, BrokenSourcesStopItWithTheirNameAndTheReason) {
    const struct {
        std::string name, text, reason;
    } cases[] = {
        {"Bed.prefab.json", "{\n\"a\": }", "line 2"},
        {"Bed.scene.json", R"([{"a": 1, "b": 2, "a": 3}])", "\"a\" stands twice"},
        {"Bed.svg", "<svg", "rsvg-convert says"},
        {"Bed.svg", R"(<svg><image href="drawing:Pillow"/></svg>)", "there is no drawing \"Pillow\""},
        {"Bed.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9" data-border="1 2"/>)",
         "data-border needs 4 numbers"},
        {"Strings.table.json", R"([{"key": "a"}, {"key": "a"}])", "there is another row a"},
        {"Strings.table.json", R"([{"text": "a"}])", "it has no key"},
        {"Strings.table.json", R"([{"key": "a", "txt": "a"}])", "there is no column txt"},
        {"Toys.table.json", "[]", "no tables of the type Toys"},
        {"Sounds/Music/Tune.abc", "X:1\nM:4/4\nL:1/4\nK:C\nV:1\n%%MIDI program 8\nC4|\nV:2\nE4|\n",
         "it needs a %%MIDI program"},
        {"Sounds/Music/Tune.abc", "X:1\nM:4/4\nL:1/4\nK:C\n%%MIDI program 8\nz4|\n", "it is silent"},
        {"Sounds/Tune.abc", "", "no level is told for the folder Sounds"},
        {"P003.world.json", R"([{"template": "Kite"}])", "there is no template \"Kite\""},
        {"P003.world.json", R"([{"furniture": "Shelf"}])", "no furniture called \"Shelf\""},
        {"P003.world.json", R"([{"at": [1, 2]}])", "\"at\" is unknown here"},
        {"P003.world.json", R"([{"template": "Shelf", "holds": {"Top": [{"template": "Cat"}]}}])",
         "the slot \"Top\" takes no Cat"},
        {"P003.world.json", R"([{"template": "Shelf", "holds": {"Top": [{"template": "Ball"}]}}])",
         "Ball is 1.00 wide, and the slot \"Top\" only 0.50"},
        {"P003.world.json",
         R"([{"template": "Shelf", "holds": {"Top": [{"template": "Ball"}, {"template": "Ball"}]}}])",
         "the slot \"Top\" has only room for 1"},
        {"FINE.txt", "", "fine.txt"},
    };
    Put("fine.txt", "fine");
    for (const char* thing : {"Cat.prefab.json", "Ball.prefab.json"})
        Put(thing, R"({"components": {"Sandbox.SandboxObject": {}}, "children": [{"name": "Main"}]})");
    Put("Shelf.prefab.json",
        R"({"components": {"Sandbox.SandboxObject": {}}, "children": [{"name": "Top", "components": {
        "Engine.BoxCollider": {"size": [0.5, 1]},
        "Sandbox.SandboxSlot": {"slotTag": "Platform", "configs": {"list": {"blackList": ["Cat"]}}}}}]})");
    for (const auto& [name, text, reason] : cases) {
        const fs::path source = Put(name, text);
        const auto [said, result] = Build();
        EXPECT_EQ(result, 1);
        EXPECT_THAT(said, testing::AllOf(HasSubstr(name), HasSubstr(reason)));
        fs::remove(source);
    }
    EXPECT_EQ(Build().second, 0);
}

TEST_F(ContentBuilder, PacksPartsOfAPackageIntoBundles) {
    Put("ResourcesManifest.cfg.json", R"({"assetBundleLocateBasePath": "Assets/Game/Test"})");
    Put("SettingAsset.settings.json", R"({"GameName": "Test"})");
    Put("Common/Ball.prefab.json", "{}");
    Put("Yard/Swing.prefab.json", R"({"children": [{"template": "Common/Ball"}]})");
    Put("Scenes/Yard.scene.json", "[]");
    ASSERT_EQ(Build().first, "");
    ASSERT_EQ(Run("--bundles package packed common=Common yard=Yard,Scenes/Yard.scene").first, "");

    const fs::path packed = package_.parent_path() / "packed";
    EXPECT_FALSE(fs::exists(packed / "Yard"));
    const Value manifest = ReadJson(ReadFile(packed / "ResourcesManifest.cfg").value());
    const Value& yard = manifest["assetBundleInfos"].asList().at(1);
    EXPECT_EQ(yard["assets"], Value(Value::List{"assets/game/test/yard/swing.prefab"}));
    EXPECT_EQ(yard["scenes"], Value(Value::List{"assets/game/test/scenes/yard.scene"}));
    EXPECT_EQ(yard["dependencies"], Value(Value::List{"common"}));
    const std::string bytes = ReadFile(packed / "StreamingAssets/AssetBundle/test/yard.bundle").value();
    EXPECT_EQ(yard["size"].asWhole(), static_cast<int64_t>(bytes.size()));
    EXPECT_EQ(yard["crc"].asWhole(), Crc32(bytes));

    EXPECT_THAT(Run("--bundles package packed yard=Yard").first, HasSubstr("is there already"));
    EXPECT_THAT(Run("--bundles package other yard=Garden").first, HasSubstr("Garden can't be read"));
    EXPECT_THAT(Run("--bundles package other common=Common").first,
                HasSubstr("Yard/Swing.prefab needs common/ball"));
    EXPECT_FALSE(fs::exists(package_.parent_path() / "other"));
}

}  // namespace
