// Files that were damaged in thousands of ways are read without harm: run it with the sanitizers, too.
#include <gtest/gtest.h>

#include "engine/drawing/dyn_file.h"
#include "engine/drawing/sprite.h"
#include "engine/scene/template.h"
#include "engine/storage/bundle.h"
#include "engine/storage/data_file.h"
#include "engine/storage/object_graph.h"
#include "engine/storage/property_list.h"
#include "tests/engine/damager.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using namespace std::string_literals;

namespace {

constexpr int tries = 10'000;

}  // namespace

TEST(DamagedFiles, ObjectGraphsAndPropertyLists) {
    const std::string graph = WriteObjectGraph(ReadJson(
        R"({"$class":"PetByte","data":[{"$class":"PetByte+Pet","key":"Cow","size":-2,"weight":2.5,"wild":true},
            {"$class":"PetByte+Pet","key":"Käse","size":5000000000,"weight":0.1,"wild":false}, null, null, null],
            "toys":{"list":["a","a",""],"mixed":[1,"1",[2.5],{}],"numbers":[1,2,3]}})"));
    const std::string list =
        "<plist><dict><key>a</key><array><integer>5</integer><real>0.5</real></array>"
        "<key>b</key><!-- c --><string>&lt;d</string></dict></plist>";
    Damager damager;
    const auto countReadable = [&](const std::string& bytes, Value (*read)(std::string_view)) {
        int readable = 0;
        for (int i = 0; i < tries; i++) {
            try {
                read(damager.Damage(bytes));
                readable++;
            } catch (const std::runtime_error&) {
                // What is wrong with it.
            }
        }
        return readable;
    };
    // Some damage only changes a text or a number; if all of it did, nothing would have been tried.
    for (const int readable :
         {countReadable(graph, ReadObjectGraph), countReadable(list, ReadPropertyList)}) {
        EXPECT_GT(readable, 0);
        EXPECT_LT(readable, tries);
    }
}

TEST(DamagedFiles, BundlesAndWhatIsInThem) {
    const TemporaryFolder folder;
    Resources::Open(folder.path);
    const std::string png = Picture(8, 8, {255, 0, 0, 255}).EncodePng();
    DynFile picture{.width = 8, .height = 8, .originWidth = 8, .originHeight = 8};
    picture.spriteInfos = {{.name = "Bed", .rect = {0, 0, 8, 8}, .originWidth = 8, .originHeight = 8}};
    picture.png = png;
    const std::string bytes = Bundle::Pack(
        "Assets/Toys/",
        {{"Bed.dyn", picture.Write()},
         {"Bed.prefab", R"({"name":"Bed","children":[{"name":"Quilt","position":[1,2]}],"components":{}})"},
         {"Bed.txt", "a bed"}});
    Damager damager;
    int readable = 0;
    for (int i = 0; i < tries / 5; i++) {
        const Ref<Bundle> bundle = Bundle::LoadBytes(damager.Damage(bytes), "toys");
        if (!bundle) continue;
        readable++;
        bundle->Load<Sprite>("Assets/Toys/Bed.dyn");
        bundle->Load<Template>("Assets/Toys/Bed.prefab");
        bundle->Load<DataFile>("Assets/Toys/Bed.txt");
        bundle->Unload(true);
        EmptyGraveyard();
    }
    EXPECT_GT(readable, 0);
    EXPECT_LT(readable, tries / 5);
}
