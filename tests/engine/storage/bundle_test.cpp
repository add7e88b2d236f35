#include "engine/storage/bundle.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/checksum.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "engine/storage/data_file.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class Shelter : public Component {
 public:
    Ref<DataFile> rules;
    FIELDS(rules)
};
COMPONENT(Shelter, "BundleTest.Shelter");

struct BundleTest : testing::Test {
    TemporaryFolder folder;

    BundleTest() { Resources::Open(folder.path); }
    ~BundleTest() override {
        Bundle::UnloadAll(true);
        world::Reset();
    }

    static std::string Pack(const std::map<std::string, std::string>& files) {
        return Bundle::Pack("Assets/Game/Test/", files);
    }
};

std::string TextOf(const Ref<DataFile>& file) { return file ? file->bytes : "none"; }

}  // namespace

TEST_F(BundleTest, AnswersItsAssetsByTheirProjectPaths) {
    const std::string bytes = Pack({{"Contents/Bed.txt", "a bed"}, {"Contents/Lamp.txt", ""}});
    const auto file = folder.Put("beds.bundle", bytes);
    const Ref<Bundle> bundle = Bundle::Load(file, Crc32(bytes));
    ASSERT_TRUE(bundle);
    EXPECT_TRUE(bundle->Contains("assets/game/test/contents/bed.txt"));
    EXPECT_FALSE(bundle->Contains("contents/bed.txt"));
    EXPECT_EQ(TextOf(bundle->Load<DataFile>("assets/game/test/contents/bed.txt")), "a bed");
    EXPECT_EQ(TextOf(bundle->Load<DataFile>("assets/game/test/contents/lamp.txt")), "");
    EXPECT_FALSE(bundle->Load<Template>("assets/game/test/contents/bed.txt"));
    EXPECT_FALSE(Resources::Load<DataFile>("Contents/Bed")) << "only the package's are found there";
}

TEST_F(BundleTest, AssetsGoWithItOrStayWhileTheyAreUsed) {
    for (const bool withAssets : {false, true}) {
        const Ref<Bundle> bundle = Bundle::LoadBytes(Pack({{"Bed.txt", "a bed"}}), "beds");
        const Ref<DataFile> bed = bundle->Load<DataFile>("assets/game/test/bed.txt");
        bundle->Unload(withAssets);
        EXPECT_FALSE(bundle);
        EXPECT_EQ(TextOf(bed), withAssets ? "none" : "a bed");
        EmptyGraveyard();
    }
}

// What an asset needs lies beside it, in the package, or in another bundle. So do the things of a scene.
TEST_F(BundleTest, WhatItRefersToIsFoundWhereverItLies) {
    folder.Put("Contents/Both.txt", "packaged");
    folder.Put("Contents/Packaged.txt", "packaged");
    folder.Put("Scenes/Yard.scene", "[]");
    Resources::Open(folder.path);
    const auto shelter = [](const std::string& name, const std::string& rules) {
        return R"({"name": ")" + name + R"(", "components": {"BundleTest.Shelter": {"rules": "Contents/)" +
               rules + R"("}}})";
    };
    const std::string scene = "[" + shelter("A", "Both") + "," + shelter("B", "Packaged") + "," +
                              shelter("C", "Other") + R"(, {"template": "Contents/Hut"}])";
    Bundle::LoadBytes(Pack({{"Contents/Other.txt", "other"}}), "others");
    const Ref<Bundle> yard = Bundle::LoadBytes(Pack({{"Contents/Both.txt", "bundled"},
                                                     {"Contents/Hut.prefab", shelter("Hut", "Both")},
                                                     {"Scenes/Yard.scene", scene}}),
                                               "yard");
    const ErrorLines errors;
    const auto change = Scenes::Load("Yard");
    world::RunSceneChanges();
    EXPECT_TRUE(change->done() && !change->failed());
    std::vector<std::string> rules;
    for (const Shelter* found : Scenes::FindAll<Shelter>()) rules.push_back(TextOf(found->rules));
    EXPECT_THAT(rules, ElementsAre("bundled", "packaged", "other", "bundled"));
    EXPECT_THAT(errors.lines, ElementsAre());
}

TEST_F(BundleTest, DamageIsToldOnceWithTheName) {
    const std::string bytes = Pack({{"Bed.txt", "a bed"}, {"Lamp.txt", "a lamp"}});
    const auto withSize = [&](std::string_view size) {
        std::string changed = bytes;
        return changed.replace(changed.find(":5"), 2, size);
    };
    std::string huge = bytes;
    huge.replace(4, 4, "\xff\xff\xff\xff");
    std::string flipped = bytes;
    flipped[10] ^= 0x10;
    for (const std::string& damaged :
         {std::string(), std::string("KBUN"), bytes.substr(0, 30), bytes.substr(0, bytes.size() - 1),
          bytes + "!", huge, flipped, withSize(":9"), withSize(":-")}) {
        const ErrorLines errors;
        EXPECT_FALSE(Bundle::LoadBytes(damaged, "beds.bundle"));
        EXPECT_THAT(errors.lines, ElementsAre(HasSubstr("beds.bundle")));
    }

    const ErrorLines errors;
    EXPECT_FALSE(Bundle::LoadBytes(bytes, "beds", 5)) << "whoever expects a checksum tells that it is wrong";
    EXPECT_THAT(errors.lines, ElementsAre());
    EXPECT_EQ(Crc32("123456789"), 0xCBF43926);
}
