#include "game/sandbox/records/sandbox_object_manager.h"

#include <gmock/gmock.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/text_parts.h"
#include "game/sandbox/records/root_data.h"
#include "tests/game/sandbox/records/saved_world.h"

namespace game::Sandbox {

BEHAVIOUR(LieInBox);

using testing::IsEmpty;

TEST_F(SavedWorld, ThingsAreFoundWhereTheyWereLeft) {
    SandboxObject &box = Make("Box", {1, 2}), &cup = Make("Cup", {-3, 0.25f});
    Put(Make("Cup", {0, 0}), box);
    Extensions::UpdateExtraData(cup.objectSerializeInfo(), "color", std::string("red"));
    Manager::SerializeObjectAndBehaviour(cup, false, false);

    Restart(PageNumber::P003);
    EXPECT_EQ(Seen(), "Box(Cup) Cup");
    const SandboxObject& found = *Manager::FindObject("Cup.prefab_P003_0");
    EXPECT_EQ(found.localPosition(), Vec2(-3, 0.25f));
    EXPECT_EQ(found.order(), -250);
    EXPECT_EQ(Extensions::GetExtraData<std::string>(found.objectSerializeInfo(), "color"), "red");
}

TEST_F(SavedWorld, WhatIsCarriedAwayTakesAlongAllThatItHolds) {
    SandboxObject &bag = Make("Bag", {0, 1}), &box = Make("Box", {1, 1}), &cup = Make("Cup", {2, 1});
    Put(cup, box);
    Put(box, bag);
    // As a finger that carries it to the next page.
    Manager::currentScene(PageNumber::P004);
    Manager::SerializeObjectAndBehaviour(bag, true, false);
    for (int day = 0; day < 2; day++) {
        Restart(PageNumber::P003);
        EXPECT_EQ(Seen(), "");
        Restart(PageNumber::P004);
        EXPECT_EQ(Seen(), "Bag(Box(Cup))");
    }
    EXPECT_EQ(Manager::GetForeignObjectList().size(), 3U);

    Manager::currentScene(PageNumber::P003);
    Manager::SerializeObjectAndBehaviour(*Manager::FindObject("Bag.prefab_P003_0"), true, false);
    Restart(PageNumber::P003);
    EXPECT_EQ(Seen(), "Bag(Box(Cup))");
    EXPECT_THAT(Manager::GetForeignObjectList(), IsEmpty());
}

TEST_F(SavedWorld, IsWrittenInTheNextFrame) {
    for (const char* name : {"Cup", "Box"}) {
        Make(name, {1, 1});
        RunFrame();
        Manager::FinishWriting();
    }
    Wake(PageNumber::P003);
    EXPECT_EQ(Seen(), "Box Cup");
}

TEST_F(SavedWorld, WhatTheDiskRefusesIsWrittenLater) {
    const fs::path inTheWay = saves() / "ObjectSerializeDatas_P003.bytes.new";
    fs::create_directories(inTheWay / "full");
    Make("Cup", {1, 1});
    Manager::CheckDirtyObjectsAndWriteFile();
    Manager::FinishWriting();
    EXPECT_FALSE(Saved().contains("ObjectSerializeDatas_P003.bytes"));
    fs::remove_all(inTheWay);
    Restart(PageNumber::P003);
    EXPECT_EQ(Seen(), "Cup");
}

TEST_F(SavedWorld, NothingIsLostOrDoubledWhenTheGameEndsBetweenTwoFiles) {
    Visit(PageNumber::P004);
    Make("Bag", {0, 1});
    Visit(PageNumber::P003);
    Put(Make("Cup", {0, 1}), Make("Box", {1, 1}));
    const auto carry = [](const char* id, PageNumber to, const char* into = nullptr) {
        Manager::currentScene(to);
        SandboxObject* thing = Manager::FindObject(id);
        if (thing->currentBehaviour) thing->currentBehaviour->End();
        Manager::SerializeObjectAndBehaviour(*thing, true, false);
        if (into) Put(*thing, *Manager::FindObject(into));
    };
    // Each begins on the page that it names first.
    const std::pair<PageNumber, std::function<void()>> steps[] = {
        {PageNumber::P004, [&] { carry("Bag.prefab_P004_0", PageNumber::P003); }},
        {PageNumber::P003, [&] { carry("Box.prefab_P003_0", PageNumber::P003, "Bag.prefab_P004_0"); }},
        {PageNumber::P003, [&] { carry("Bag.prefab_P004_0", PageNumber::P004); }},
        {PageNumber::P004, [&] { carry("Cup.prefab_P003_0", PageNumber::P004); }}};
    for (const auto& [page, step] : steps) {
        Restart(page);
        Manager::FinishWriting();
        const Files before = Saved();
        step();
        Manager::CheckDirtyObjectsAndWriteFile();
        Manager::FinishWriting();
        const Files after = Saved();

        std::vector<std::string> changed;
        for (const auto& [name, bytes] : after)
            if (!before.contains(name) || before.at(name) != bytes) changed.push_back(name);
        for (size_t written = 0; written < size_t{1} << changed.size(); written++) {
            Files found = before;
            for (size_t i = 0; i < changed.size(); i++)
                if (written >> i & 1) found[changed[i]] = after.at(changed[i]);
            Save(found);
            std::string all;
            for (const PageNumber each : {PageNumber::P003, PageNumber::P004}) {
                Wake(each);
                for (const SandboxObject* thing : Manager::objects()) all += thing->object().name() + " ";
            }
            EXPECT_THAT(Split(all, " "), testing::UnorderedElementsAre("Bag", "Box", "Cup", ""))
                << "written: " << written;
        }
        Save(after);
        Manager::Reload();
    }
}

TEST_F(SavedWorld, AFileOfAnotherKindLeavesTheOneBefore) {
    Make("Cup", {1, 1});
    Restart(PageNumber::P003);
    Make("Box", {1, 1});
    Restart(PageNumber::P003);
    WriteFile(saves() / "ObjectSerializeDatas_P003.bytes",
              RootDataT{.ForeignObjectList = {"Bag.prefab_P004_0"}}.SerializeToBinary());
    Wake(PageNumber::P003);
    EXPECT_EQ(Seen(), "Cup");
}

TEST_F(SavedWorld, WhatCanNoLongerBeMadeKeepsNobodyElseAway) {
    SandboxObject& gone = *Manager::CreateObject("Box", &SandboxWorld::instance()->object());
    gone.objectSerializeInfo().Path = "Gone.prefab";
    Manager::MarkObjectCreatedType(gone, CreatedType::New);
    gone.localPosition({3, 1});
    Manager::SerializeObjectAndBehaviour(gone, true, false);
    Put(Make("Cup", {0, 0}), gone);
    Make("Bag", {2, 1});
    Restart(PageNumber::P003);
    // What lay in it lies where it stood.
    EXPECT_EQ(Seen(), "Bag Cup");
    EXPECT_EQ(Manager::FindObject("Cup.prefab_P003_0")->localPosition(), Vec2(3, 1));
    // Its template may come back with the next version.
    EXPECT_TRUE(Manager::DownloadData("Gone.prefab_P003_0", false));
}

TEST_F(SavedWorld, WhatAListKeepsStaysThereWithAllThatItHolds) {
    SandboxObject &bag = Make("Bag", {0, 1}), &box = Make("Box", {1, 1});
    Put(Make("Cup", {2, 1}), box);
    Put(box, bag);
    bag.objectSerializeInfo().Deserializable = false;
    Manager::SetObjectDirty(bag);
    Restart(PageNumber::P003);
    EXPECT_EQ(Seen(), "");
}

TEST_F(SavedWorld, WhatIsUnderWayIsNotPutBackWithItsOwner) {
    SandboxObject &box = Make("Box", {1, 1}), &cup = Make("Cup", {2, 1});
    Put(cup, box);
    cup.currentBehaviour->End();
    cup.destination = Vec2(3, 0);
    Manager::Restored restored;
    Manager::DeserializeObjectAndBehaviourFromParentToChild("Cup.prefab_P003_0", &box, restored);
    EXPECT_EQ(Seen(), "Box Cup");
}

TEST_F(SavedWorld, WhoStoodOnAFloorThatIsForgottenStaysWhereTheyWere) {
    SandboxObject& cup = Make("Cup", {5, 1.25f});
    cup.objectSerializeInfo().BelongSlotInfo = {"Ground.prefab_P003_-1", "Ground",
                                                "Sandbox.SandboxBehaviourGround", 1};
    Manager::SetObjectDirty(cup);
    Restart(PageNumber::P003);
    ASSERT_EQ(Seen(), "Cup");
    EXPECT_EQ(Manager::FindObject("Cup.prefab_P003_0")->localPosition(), Vec2(5, 1.25f));
}

TEST_F(SavedWorld, ADamagedRecordBringsNoFurniture) {
    folder.Put("package/Desk.prefab", R"({"components": {"Sandbox.SandboxObject": {}}})");
    Resources::Open(folder.path / "package");
    Make("Desk", {0, 1});
    Make("Cup", {1, 1});
    Restart(PageNumber::P003);
    EXPECT_EQ(Seen(), "Cup");
}

TEST_F(SavedWorld, SomebodysThingIsNotLostWithWhatItLiesIn) {
    Manager::currentScene(PageNumber::Human);
    SandboxObject& hat = Make("Cup", {0, 0});
    hat.objectSerializeInfo().CreatedType = CreatedType::Preset;
    Manager::currentScene(PageNumber::P003);
    SandboxObject& bag = Make("Bag", {1, 1});
    Put(hat, bag);
    Manager::ResetObjectData(bag, true, true);
    Destroy(&bag.object());
    Visit(PageNumber::P003);
    EXPECT_EQ(Seen(), "Cup");
}

TEST_F(SavedWorld, WhatIsUsedUpGoesBackToHowTheGameCame) {
    // The game comes with a cup in a box.
    Put(Make("Cup", {0, 0}), Make("Box", {1, 1}));
    BeginWithAllThatIsThere();
    ASSERT_EQ(Seen(), "Box(Cup)");

    SandboxObject* cup = Manager::FindObject("Cup.prefab_P003_0");
    cup->currentBehaviour->End();
    cup->localPosition({5, 1});
    Manager::SerializeObjectAndBehaviour(*cup, true, false);
    EXPECT_EQ(Seen(), "Box Cup");
    SandboxObject& fresh = Make("Cup", {3, 1});
    EXPECT_EQ(fresh.objectSerializeInfo().Number, 1);
    Put(Make("Bag", {4, 1}), *Manager::FindObject("Box.prefab_P003_0"));
    for (SandboxObject* each : {cup, &fresh}) Manager::ResetObjectData(*each, true, false);
    Restart(PageNumber::P003);
    EXPECT_EQ(Seen(), "Box(Bag Cup)");
    EXPECT_EQ(Manager::DownloadData("Box.prefab_P003_0", false)->SlotObjects.back(), "Bag.prefab_P003_0")
        << "what was put there meanwhile is still in front";

    // Some things grow again where they were, after a while.
    Clock::Step(0.5);
    UseUp(*Manager::FindObject("Cup.prefab_P003_0"));
    RunFrame();
    EXPECT_EQ(Seen(), "Box(Bag)");
    for (int frame = 0; frame < 13; frame++) RunFrame();
    EXPECT_EQ(Seen(), "Box(Bag Cup)");
    Clock::Step(0);
}

TEST_F(SavedWorld, WhatIsUsedUpWaitsUntilItsPlaceIsFreeWhereverThatIsNow) {
    Put(Make("Cup", {0, 0}), Make("Plate", {1, 1}));
    BeginWithAllThatIsThere();
    Manager::currentScene(PageNumber::P004);
    Manager::SerializeObjectAndBehaviour(*Manager::FindObject("Plate.prefab_P003_0"), true, false);
    Restart(PageNumber::P004);
    ASSERT_EQ(Seen(), "Plate(Cup)");

    Clock::Step(0.5);
    const auto wait = [] {
        for (int frame = 0; frame < 13; frame++) RunFrame();
    };
    UseUp(*Manager::FindObject("Cup.prefab_P003_0"));
    RunFrame();
    Put(Make("Bag", {2, 1}), *Manager::FindObject("Plate.prefab_P003_0"));
    wait();
    EXPECT_EQ(Seen(), "Plate(Bag)");
    Manager::CheckDirtyObjectsAndWriteFile();
    Manager::FinishWriting();
    Wake(PageNumber::P003);
    EXPECT_EQ(Seen(), "");
    Wake(PageNumber::P004);
    wait();
    EXPECT_EQ(Seen(), "Plate(Bag)");
    SandboxObject& bag = *Manager::FindObject("Bag.prefab_P004_0");
    bag.currentBehaviour->End();
    Manager::SerializeObjectAndBehaviour(bag, true, false);
    wait();
    EXPECT_EQ(Seen(), "Bag Plate(Cup)");
    Restart(PageNumber::P004);
    EXPECT_EQ(Seen(), "Bag Plate(Cup)");
    Clock::Step(0);
}

TEST_F(SavedWorld, WhatWasEatenLiesBesideWhatIsThereNow) {
    Make("Cup", {0, 1});
    BeginWithAllThatIsThere();
    UseUp(*Manager::FindObject("Cup.prefab_P003_0"));
    Make("Bag", {0.2f, 1});
    for (int day = 0; day < 2; day++) {
        Restart(PageNumber::P003);
        ASSERT_EQ(Seen(), "Bag Cup");
        EXPECT_NEAR(Manager::FindObject("Cup.prefab_P003_0")->localPosition().x, 1.8f, 0.01f);
    }
}

}  // namespace game::Sandbox
