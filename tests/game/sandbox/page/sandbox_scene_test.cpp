#include "game/sandbox/page/sandbox_scene.h"

#include <gmock/gmock.h>

#include "engine/scene/blueprint.h"
#include "engine/scene/template.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/resources.h"
#include "game/foundation/data_page.h"
#include "game/frame/helpers/memory_watch_dog.h"
#include "game/panels/library/lazy_loading.h"
#include "game/sandbox/objects/renderer_clipper_manager.h"
#include "game/sandbox/objects/sandbox_settings.h"
#include "game/sandbox/page/game_popups.h"
#include "game/sandbox/records/extensions.h"
#include "tests/engine/temporary_folder.h"
#include "tests/game/bridge/scripted_host.h"
#include "tests/game/sandbox/play_world.h"

using namespace game;
using namespace game::Sandbox;
using testing::ElementsAre;

namespace {

constexpr const char *apple = "Contents/Common/Prefabs/Toys/Apple.prefab",
                     *basket = "Contents/P003BedRoom/Prefabs/Basket.prefab";

// A child comes to a page, with a floor and a shelf, and leaves it again.
struct Visit : PlayWorld {
    using Furnish = std::function<void(Visit&)>;

    explicit Visit(
        PageNumber page = PageNumber::P004, const Furnish& furnish = [](Visit&) {}) {
        LazyLoadingManager::Instance().ClearAll();  // as when a scene goes
        for (const char* root : {"Game", "GameUI", "AnchorUI", "PopupUI"}) SceneObject::Create(root);
        AddGround();
        SandboxObject& shelf = Put("Shelf", {0, 5}, {.isFurniture = true});
        AddSlot(shelf, "Top", {0, 0.5f}, {4, 1}, SandboxSlot::SlotTag::Platform).maxObjectCount = -1;
        furnish(*this);
        SceneObject::Create("Clippers")->Add<RendererClipperManager>();
        const Value root = ReadJson(fmt::format(
            R"({{"components": {{"Sandbox.SandboxScene": {{"_currentScene": "{}"}}}}}})", NameOf(page)));
        Template(Blueprint::OfTemplate(root, "Page")).Make();
        do RunFrame();
        while (PBase::isPreloading());
        Frames(2);
    }
    void Leave() { DataPage::instance().WillGotoPage(PageNumber::P001); }

    // Something that the child got while it played.
    SandboxObject& Get(const char* path, Vec2 place) {
        SandboxObject& thing = *SandboxObjectManager::CreateObject(path, &world->object());
        thing.localPosition(place);
        RunFrame();
        SandboxObjectManager::MarkObjectCreatedType(thing, CreatedType::New);
        SandboxObjectManager::SerializeObjectAndBehaviour(thing, true, false);
        return thing;
    }
    static std::vector<SandboxObject*> All(const std::string& path) {
        std::vector<SandboxObject*> all = SandboxObjectManager::objects();
        std::erase_if(all, [&](const SandboxObject* each) { return each->path != path; });
        return all;
    }
    static std::string HolderOf(const SandboxObject& thing) {
        return thing.belongSlot ? thing.belongSlot->sandboxObject()->object().name() : "";
    }
};

struct SandboxSceneTest : testing::Test {
    SandboxSceneTest() {
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        DataFolder::Open(folder.path);
        SandboxObjectManager::ResetAllData();
    }
    // Nothing is written into a folder that goes.
    ~SandboxSceneTest() override { SandboxObjectManager::FinishWriting(); }

    const TemporaryFolder folder;
    const ScriptedHost host;
};

}  // namespace

TEST_F(SandboxSceneTest, WhatIsOnItsWayWhenThePageGoesIsFoundAtItsEnd) {
    {
        Visit visit;
        visit.Get(apple, {-3, 1});
        visit.Get(basket, {3, 1});
        visit.Carry({-3, 1.3f}, {-2, 8});  // it falls still
        visit.Press({3, 1.3f});
        visit.Move({0, 6});
        visit.Leave();
        EXPECT_TRUE(SandboxObjectManager::objects().empty());
        // The fingers may go on: it counts for nothing.
        visit.Move({5, 3});
        visit.Release();
        Visit::Wait(1);
    }
    const Visit visit;
    ASSERT_EQ(Visit::All(apple).size(), 1u);
    ASSERT_EQ(Visit::All(basket).size(), 1u);
    EXPECT_EQ(Visit::HolderOf(*Visit::All(apple)[0]), "Ground");
    EXPECT_LT(visit.At(*Visit::All(apple)[0]).y, 2.01f);
    EXPECT_EQ(Visit::HolderOf(*Visit::All(basket)[0]), "Shelf");
}

TEST_F(SandboxSceneTest, WhatWasPutDownLastIsStillInFront) {
    constexpr const char* duck = "Contents/Common/Prefabs/Toys/RubberDuck.prefab";
    const auto isAppleInFront = [] {
        const SandboxObject &fruit = *Visit::All(apple)[0], &behind = *Visit::All(duck)[0];
        EXPECT_EQ(Visit::HolderOf(fruit), "Shelf");
        EXPECT_EQ(Visit::HolderOf(behind), "Shelf");
        return fruit.order() > behind.order();
    };
    {
        Visit visit;
        visit.Get(apple, {-3, 1});
        visit.Get(duck, {3, 1});
        visit.Carry({3, 1.3f}, {1, 6});
        Visit::Wait(1);
        visit.Carry({-3, 1.3f}, {-1, 6});
        Visit::Wait(1);
        EXPECT_TRUE(isAppleInFront());
        visit.Leave();
    }
    const Visit visit;
    EXPECT_TRUE(isAppleInFront());
}

TEST_F(SandboxSceneTest, WhatWasEatenComesBackBesideWhatLiesThereNow) {
    constexpr const char* duck = "Contents/Common/Prefabs/Toys/RubberDuck.prefab";
    const auto putRack = [](Visit& room) {
        SandboxObject& rack = room.Put("Rack", {6, 3}, {.isFurniture = true});
        SandboxSlot& top = Visit::AddSlot(rack, "Top", {0, 1.5f}, {4, 1}, SandboxSlot::SlotTag::Platform);
        top.maxObjectCount = -1;
        top.slotType = SandboxSlot::SlotType::Line;
        top.placeCollider = top.eventCollider();
    };
    const auto expectBoth = [] {
        ASSERT_EQ(Visit::All(apple).size(), 1u);
        const SandboxObject &fruit = *Visit::All(apple)[0], &newcomer = *Visit::All(duck)[0];
        EXPECT_EQ(Visit::HolderOf(fruit), "Rack");
        EXPECT_EQ(Visit::HolderOf(newcomer), "Rack");
        EXPECT_GT(std::abs(fruit.localPosition().x - newcomer.localPosition().x), 0.2f);
    };
    for (const bool leaves : {false, true}) {
        SandboxObjectManager::ResetAllData();
        {
            Visit visit(PageNumber::P004, putRack);
            // Somebody brought it.
            SandboxObjectManager::currentScene(PageNumber::Human);
            SandboxObject& fruit = visit.Get(apple, {-3, 1});
            fruit.objectSerializeInfo().CreatedType = CreatedType::Preset;
            SandboxObjectManager::currentScene(PageNumber::P004);
            visit.Get(duck, {3, 1});
            visit.Carry({-3, 1.3f}, {6, 4.8f});
            Visit::Wait(1);
            SandboxObjectManager::ResetObjectData(fruit, true, true);
            Destroy(&fruit.object());
            visit.Carry({3, 1.3f}, {6, 4.8f});
            Visit::Wait(1);
            EXPECT_TRUE(Visit::All(apple).empty());
            if (!leaves) {
                Visit::Wait(5);
                expectBoth();
            }
            visit.Leave();
        }
        const Visit visit(PageNumber::P004, putRack);
        expectBoth();
    }
}

TEST_F(SandboxSceneTest, OfTwoAtTheSameHeightTheLastOneIsStillInFrontWhateverItHolds) {
    const auto isFullOneInFront = [] {
        const std::vector<SandboxObject*> baskets = Visit::All(basket);
        EXPECT_EQ(baskets.at(0)->order(), baskets.at(1)->order());
        const SandboxObject& inFront =
            *std::ranges::max(baskets, {}, [](const SandboxObject* each) { return each->object().index(); });
        return Visit::All(apple)[0]->LiesIn(inFront);
    };
    {
        Visit visit;
        SandboxObject &full = visit.Get(basket, {-3, 1}), &empty = visit.Get(basket, {-7, 1});
        visit.Get(apple, {3, 1});
        visit.Carry({3, 1.3f}, {-3, 1.7f});
        Visit::Wait(1);
        for (SandboxObject* each : {&empty, &full}) {
            SandboxBehaviour::PutDown(*each, each->object().worldPosition());
            Visit::Wait(1);
        }
        EXPECT_TRUE(isFullOneInFront());
        visit.Leave();
    }
    const Visit visit;
    EXPECT_TRUE(isFullOneInFront());
}

TEST_F(SandboxSceneTest, ThingsOfTheSceneAreKnownByTheirPlaceInIt) {
    const auto putLamps = [](Visit& visit) {
        for (const Vec2 place : {Vec2(2, 3), Vec2(2.00005f, 1), Vec2(-4, 3)})
            visit.Put("Lamp", place, {.isFurniture = true});
    };
    {
        Visit visit(PageNumber::P004, putLamps);
        const auto lamps = Visit::All("Lamp");
        EXPECT_EQ(lamps[0]->objectSerializeInfo().ObjectId, "Lamp_P004_-3");
        EXPECT_EQ(lamps[1]->objectSerializeInfo().ObjectId, "Lamp_P004_-2");
        EXPECT_EQ(lamps[2]->objectSerializeInfo().ObjectId, "Lamp_P004_-1");
        lamps[1]->isFlipMainSlot(true);
        SandboxObjectManager::SerializeObjectAndBehaviour(*lamps[1], false, false);
        visit.Leave();
    }
    {
        Visit visit(PageNumber::P004, putLamps);
        EXPECT_TRUE(Visit::All("Lamp")[1]->isFlipMainSlot());
        EXPECT_FALSE(Visit::All("Lamp")[0]->isFlipMainSlot());
        visit.Leave();
    }
    // They were taken out of the scene.
    Visit visit;
    visit.Leave();
    EXPECT_FALSE(SandboxObjectManager::DownloadData("Lamp_P004_-1", false));
}

TEST_F(SandboxSceneTest, WhatLayOnFurnitureThatIsGoneIsFoundOnTheFloor) {
    {
        Visit visit(PageNumber::P004, [](Visit& room) {
            SandboxObject& rack = room.Put("Rack", {6, 3}, {.isFurniture = true});
            Visit::AddSlot(rack, "Top", {0, 1.5f}, {4, 1}, SandboxSlot::SlotTag::Platform).maxObjectCount =
                -1;
        });
        for (int count = 0; count < 3; count++) {
            visit.Get(apple, {-3, 1});
            visit.Carry({-3, 1.3f}, {5 + static_cast<float>(count), 4.8f});
            Visit::Wait(1);
            ASSERT_EQ(Visit::HolderOf(*Visit::All(apple).back()), "Rack");
        }
        visit.Leave();
    }
    const Visit visit;
    const std::vector<SandboxObject*> apples = Visit::All(apple);
    ASSERT_EQ(apples.size(), 3u);
    for (size_t i = 0; i < apples.size(); i++) {
        EXPECT_EQ(Visit::HolderOf(*apples[i]), "");
        for (size_t other = 0; other < i; other++)
            EXPECT_GT(std::abs(apples[i]->localPosition().x - apples[other]->localPosition().x), 0.5f);
    }
}

TEST_F(SandboxSceneTest, WhatCameFromAnotherPageIsThereWithAllThatItHolds) {
    {
        Visit visit;
        SandboxObject& full = visit.Get(basket, {3, 1});
        visit.Get(apple, {-3, 1});
        visit.Carry({-3, 1.3f}, {3, 1.7f});
        Visit::Wait(1);
        ASSERT_EQ(Visit::HolderOf(*Visit::All(apple)[0]), "Basket");
        // Somebody takes it along.
        for (SandboxObject* each : {&full, Visit::All(apple)[0]}) {
            each->objectSerializeInfo().CurrentPlace = "P005";
            SandboxObjectManager::SetObjectDirty(*each);
        }
        visit.Leave();
    }
    {
        Visit visit(PageNumber::P005);
        ASSERT_EQ(Visit::All(apple).size(), 1u);
        EXPECT_EQ(Visit::All(basket).size(), 1u);
        EXPECT_EQ(Visit::HolderOf(*Visit::All(apple)[0]), "Basket");
        visit.Leave();
    }
    const Visit visit;
    EXPECT_TRUE(Visit::All(apple).empty());
}

TEST_F(SandboxSceneTest, TellsWhenMemoryRunsShort) {
    const Visit visit;
    EXPECT_TRUE(RendererClipperManager::instance()->valid);
    EXPECT_FALSE(SandboxSettings::isLowMemoryMode);
    const auto popup = UIPopupLowMemory::instance();
    // It is one for all tests: another may have shown it.
    const bool isNew = !popup->operation();
    const auto runShort = [](float megabytes) { MemoryWatchDog::Check(megabytes, 1000); };
    runShort(901);
    EXPECT_TRUE(SandboxSettings::isLowMemoryMode);
    EXPECT_EQ(!popup->operation(), isNew) << "not before the first change of pages";

    popup->Dismiss({}, true);
    visit.Press({0, 4});
    runShort(902);
    EXPECT_EQ(popup->operation()->operationType, Framework::OperationType::Dismiss) << "a child is playing";
    Visit::Release();
    RunFrame();
    runShort(903);
    EXPECT_EQ(popup->operation()->operationType, Framework::OperationType::Present);
}
