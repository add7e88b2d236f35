// Files that were damaged in thousands of ways are read without harm: run it with the sanitizers, too.
#include <random>

#include <gtest/gtest.h>

#include "engine/drawing/dyn_file.h"
#include "engine/drawing/sprite.h"
#include "engine/scene/template.h"
#include "engine/storage/bundle.h"
#include "engine/storage/data_file.h"
#include "engine/storage/object_graph.h"
#include "engine/storage/property_list.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using namespace std::string_literals;

namespace {

class Damager {
 public:
    // The same bytes with a few things wrong.
    std::string Damage(std::string bytes) {
        for (size_t count = Pick(3) + 1; count > 0 && !bytes.empty(); count--) {
            const size_t at = Pick(bytes.size());
            const size_t length = std::min(Pick(20), bytes.size() - at);
            const std::string piece = bytes.substr(Pick(bytes.size()), Pick(20));
            switch (Pick(6)) {
                case 0:
                    bytes[at] = static_cast<char>(bytes[at] ^ 1 << Pick(8));
                    break;
                case 1:
                    bytes[at] = static_cast<char>(Pick(256));
                    break;
                case 2:
                    bytes.erase(at, length);
                    break;
                case 3:
                    bytes.insert(at, piece);
                    break;
                case 4:
                    bytes.replace(at, length, hugeNumbers[Pick(std::size(hugeNumbers))]);
                    break;
                case 5:
                    if (Pick(4) == 0) bytes.resize(at);
                    break;
            }
        }
        return bytes;
    }

 private:
    size_t Pick(size_t count) { return random_() % count; }

    // As bytes and as text.
    inline static const std::string hugeNumbers[] = {"\xff\xff\xff\xff"s,
                                                     "\xff\xff\xff\x7f"s,
                                                     "\0\0\0\x80"s,
                                                     "\xff\xff\xff\xff\7"s,
                                                     "99999999999999999999",
                                                     "-1",
                                                     "1e999"};

    std::mt19937 random_{7};
};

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
