#include "engine/scene/template.h"

#include <stdexcept>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/layers.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "tests/engine/error_lines.h"
#include "tests/engine/scene/diary.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Something to be referred to that is no class of components.
struct Squashy {
    virtual ~Squashy() = default;
};

class BedPillow : public Component, public Squashy {
 public:
    int fluff = 1;
    void Shake(int by) { fluff += by; }
    void Sink() { fluff = 0; }
    FIELDS(fluff, Shake, Sink)
};
COMPONENT(BedPillow, "Room.Pillow");

class Bed : public Component {
 public:
    std::vector<Ref<SceneObject>> covers;
    Ref<Squashy> softest;
    Ref<BedPillow> pillow;
    Ref<Template> guest;
    Event<int> onSleep;
    std::string order;

    int first() const { return 0; }
    void first(int) { order += "first "; }
    int second() const { return 0; }
    void second(int number) {
        if (number < 0) throw std::runtime_error("below 0");
        order += "second ";
    }

    FIELDS(first, second, covers, softest, pillow, guest, onSleep)

    // What stands when the first hook of the tree runs.
    void OnCreate() override {
        Diary::Write(object().name() + ":" + std::to_string(covers.size()) + (pillow ? "+pillow" : ""));
    }
};
COMPONENT(Bed, "Room.Bed");

class TemplateTest : public testing::Test {
 protected:
    TemplateTest() { Diary::Read(); }
    ~TemplateTest() override {
        world::Reset();
        Resources::Open(package_.path);
    }

    void Put(std::string_view name, std::string_view content) {
        package_.Put(name, content);
        Resources::Open(package_.path);
    }

    SceneObject* Make(std::string_view path) {
        Ref<Template> found = Resources::Load<Template>(path);
        return found ? found->Make() : nullptr;
    }

    ErrorLines errors_;

 private:
    TemporaryFolder package_;
};

constexpr std::string_view bed = R"({
    "position": [1.5, -2, 3], "rotation": 30, "scale": [2, 1], "layer": "UI", "tag": "Furniture",
    "components": {"Room.Bed": {
        "second": 2, "first": 1,
        "covers": ["Pillow", "Pillow/Lace", "."], "softest": "Pillow", "pillow": "Pillow",
        "onSleep": [{"object": "Pillow", "call": "Shake", "with": 3}]
    }},
    "children": [
        {"name": "Pillow", "components": {"Room.Pillow": {"fluff": 5}}, "children": [{"name": "Lace", "active": false}]},
        {"name": "Blanket"}, {"name": "Blanket"}
    ]
})";

TEST_F(TemplateTest, CopiesStandWholeBeforeTheirFirstHook) {
    Put("Rooms/Bed.prefab", bed);
    SceneObject* parent = SceneObject::Create("Room");
    parent->localPosition(Vec2(10, 0));
    SceneObject* copy = Resources::Load<Template>("Rooms/Bed")->Make(parent);

    EXPECT_THAT(errors_.lines, IsEmpty());
    EXPECT_EQ(Diary::Read(), "Bed:3+pillow");
    EXPECT_EQ(copy->path(), "Room/Bed");
    EXPECT_EQ(copy->localPosition(), Vec3(1.5, -2, 3));
    EXPECT_EQ(copy->localRotation(), 30);
    EXPECT_EQ(copy->localScale(), Vec2(2, 1));
    EXPECT_EQ(copy->layer(), static_cast<int>(Layer::UI));
    EXPECT_EQ(copy->tag, "Furniture");
    EXPECT_EQ(copy->childCount(), 3);

    Bed& made = *copy->Get<Bed>();
    SceneObject* pillow = copy->FindChild("Pillow");
    EXPECT_THAT(made.covers, ElementsAre(pillow, pillow->child(0), copy));
    EXPECT_EQ(made.softest, made.pillow);
    EXPECT_FALSE(pillow->child(0)->active());
    EXPECT_EQ(made.order, "first second ");
    made.onSleep(0);
    EXPECT_EQ(made.pillow->fluff, 8);
}

TEST_F(TemplateTest, OneStartsFromAnotherAndChangesIt) {
    Put("Bed.prefab", bed);
    Put("GuestBed.prefab", R"({
        "template": "Bed", "rotation": 0,
        "components": {"Room.Bed": {"pillow": "Cushion", "guest": "Bed"}, "Room.Pillow": {"enabled": false}},
        "children": [
            {"name": "Pillow", "components": {"Room.Pillow": {"fluff": 7}}},
            {"name": "Blanket", "active": false},
            {"name": "Cushion", "components": {"Room.Pillow": {}}},
            {"template": "Bed", "name": "Crib"}
        ]
    })");
    SceneObject* copy = Make("GuestBed");

    EXPECT_THAT(errors_.lines, IsEmpty());
    EXPECT_EQ(copy->name(), "GuestBed");
    EXPECT_EQ(copy->localRotation(), 0);
    EXPECT_EQ(copy->localScale(), Vec2(2, 1));
    ASSERT_EQ(copy->childCount(), 5);
    EXPECT_FALSE(copy->child(1)->active());
    EXPECT_TRUE(copy->child(2)->active());
    EXPECT_FALSE(copy->Get<BedPillow>()->enabled());
    Bed& made = *copy->Get<Bed>();
    EXPECT_EQ(made.pillow->object().name(), "Cushion");
    EXPECT_EQ(made.covers[0]->Get<BedPillow>()->fluff, 7);
    EXPECT_EQ(made.guest->path, "Bed.prefab");
    // Paths in a file start where that file's own object stands.
    SceneObject* crib = copy->FindChild("Crib");
    EXPECT_EQ(crib->Get<Bed>()->covers[0], crib->FindChild("Pillow"));
}

TEST_F(TemplateTest, AListMakesOneComponentOfEachElementAndChangesThemInTurn) {
    Put("Heap.prefab", R"({"components": {"Room.Pillow": [{"fluff": 1}, {"fluff": 2}]}})");
    Put("Stack.prefab", R"({
        "template": "Heap",
        "components": {"Room.Pillow": [{}, {"fluff": 5, "enabled": false}, {"fluff": 6}]},
        "children": [{"template": "Heap", "components": {"Room.Pillow": {"fluff": 7}}}]
    })");
    SceneObject* copy = Make("Stack");

    const auto fluffs = [](SceneObject* object) {
        std::vector<int> each;
        for (BedPillow* pillow : object->GetAll<BedPillow>()) each.push_back(pillow->fluff);
        return each;
    };
    EXPECT_THAT(errors_.lines, IsEmpty());
    EXPECT_THAT(fluffs(copy), ElementsAre(1, 5, 6));
    EXPECT_FALSE(copy->GetAll<BedPillow>()[1]->enabled());
    EXPECT_THAT(fluffs(copy->child(0)), ElementsAre(7, 2));
}

TEST_F(TemplateTest, FaultsAreToldWithTheirPlaceAndTheRestLoads) {
    Put("Bed.prefab", R"({
        "colour": "red", "layer": 40,
        "components": {
            "Room.Sofa": {},
            "Room.Bed": {
                "covers": ["Pillow", "Nowhere"], "pillow": "Blanket", "guest": "Nobody", "speed": 1, "second": -1,
                "onSleep": [
                    {"object": "Pillow", "call": "Fly"}, {"object": "Pillow", "call": "Shake", "with": "x"},
                    {"object": "Pillow", "call": "Sink"}, {"call": "Sink"}
                ]
            }
        },
        "children": [{"name": "Pillow", "components": {"Room.Pillow": {"fluff": "much"}}}, {"name": "Blanket"},
                     {"template": "Bed", "name": "Again"}]
    })");
    SceneObject* copy = Make("Bed");
    EXPECT_THAT(
        errors_.lines,
        ElementsAre("Bed.prefab, Bed: \"colour\" is unknown here",
                    "Bed.prefab, Bed: layer: there are only 32",
                    "Bed.prefab, Bed: there is no component \"Room.Sofa\"",
                    "Bed.prefab, Bed, Room.Bed: \"speed\" is unknown here",
                    "Bed.prefab, Bed/Again: there is no template \"Bed\", or it contains itself",
                    "Bed.prefab, Bed, Room.Bed: second: below 0",
                    "Bed.prefab, Bed, Room.Bed: covers[1]: there is no object \"Nowhere\"",
                    "Bed.prefab, Bed, Room.Bed: pillow: \"Blanket\" has no component of this kind",
                    "Bed.prefab, Bed, Room.Bed: guest: there is no \"Nobody\" of this kind",
                    "Bed.prefab, Bed, Room.Bed: onSleep[0]: \"Pillow\" has no component that can \"Fly\"",
                    "Bed.prefab, Bed, Room.Bed: onSleep[1].Shake: a whole number is needed here",
                    "Bed.prefab, Bed, Room.Bed: onSleep[3]: it names no object",
                    "Bed.prefab, Bed/Pillow, Room.Pillow: fluff: a whole number is needed here"));
    ASSERT_TRUE(copy);
    Bed& made = *copy->Get<Bed>();
    EXPECT_THAT(made.covers, ElementsAre(copy->FindChild("Pillow"), nullptr));
    made.onSleep(0);
    EXPECT_EQ(copy->FindChild("Pillow")->Get<BedPillow>()->fluff, 0);
}

TEST_F(TemplateTest, BrokenFilesLeaveNothing) {
    Put("Bed.prefab", "{\n\"name\": \"Bed\",\n}");
    EXPECT_FALSE(Make("Bed"));
    Put("Bed.prefab", "[]");
    EXPECT_FALSE(Make("Bed"));
    EXPECT_THAT(errors_.lines, ElementsAre(HasSubstr("Bed.prefab is damaged: parse error at line 3"),
                                           HasSubstr("Bed.prefab is damaged: a template is")));
    EXPECT_THAT(Scenes::active()->roots(), IsEmpty());
}

TEST_F(TemplateTest, ScenesAreFoundByNameAndReferFromRootToRoot) {
    Put("Bed.prefab", bed);
    Put("Rooms/Bedroom.scene", R"([
        {"name": "Floor", "components": {"Room.Bed": {"covers": ["Bed/Pillow", "Floor"]}}},
        {"template": "Bed"}
    ])");
    Scenes::Load("Bedroom");
    world::RunSceneChanges();

    EXPECT_THAT(errors_.lines, IsEmpty());
    EXPECT_EQ(Diary::Read(), "Floor:2 Bed:3+pillow");
    Scene& scene = *Scenes::active();
    EXPECT_EQ(scene.name, "Bedroom");
    EXPECT_THAT(scene.roots()[0]->Get<Bed>()->covers,
                ElementsAre(scene.roots()[1]->FindChild("Pillow"), scene.roots()[0]));

    Scenes::Load("Kitchen");
    world::RunSceneChanges();
    EXPECT_THAT(errors_.lines, ElementsAre(HasSubstr("Kitchen")));
    EXPECT_EQ(Scenes::active()->name, "Bedroom");
}

}  // namespace
