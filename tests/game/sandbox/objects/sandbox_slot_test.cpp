#include "game/sandbox/objects/sandbox_slot.h"

#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;
using SandboxSlotTest = PlayRoom;

TEST_F(SandboxSlotTest, TakesAndGivesThingsBack) {
    SandboxObject &shelf = Put("Shelf", {0, 2}), &cup = Put("Cup", {1, 3}), &jug = Put("Jug", {2, 3});
    SandboxSlot& board = AddSlot(shelf, "Board", {0, 0}, {1, 1});
    board.maxObjectCount = 2;
    std::string told;
    shelf.onSlotAddObject.Add(&shelf,
                              [&](SandboxSlot&, SandboxObject& thing) { told += "+" + thing.variety; });
    shelf.onSlotRemoveObject.Add(&shelf,
                                 [&](SandboxSlot&, SandboxObject& thing) { told += "-" + thing.variety; });

    board.AddObject(cup);
    EXPECT_FALSE(board.isFull());
    board.AddObject(jug, false);
    board.AddObject(cup);
    EXPECT_TRUE(board.isFull());
    EXPECT_EQ(cup.order(), 1);
    EXPECT_EQ(jug.order(), 2);
    EXPECT_EQ(cup.object().parent(), &board.object());
    EXPECT_EQ(cup.localPosition(), Vec2(1, 1)) << "it stays where it is in the world";
    EXPECT_EQ(jug.object().parent(), &world->object());

    board.RemoveObject(cup, &world->object());
    board.RemoveObject(cup, nullptr);
    board.RemoveObject(jug, nullptr);
    EXPECT_EQ(cup.object().parent(), &world->object());
    EXPECT_EQ(jug.object().parent(), &world->object());
    EXPECT_FALSE(cup.belongSlot);
    EXPECT_EQ(told, "+Cup+Jug-Cup-Jug");

    // What is destroyed leaves room.
    board.AddObject(jug);
    Destroy(&jug.object());
    RunFrame();
    EXPECT_EQ(board.objectCount(), 0);
}

TEST_F(SandboxSlotTest, WhateverCameLastIsInFront) {
    SandboxSlot& board = AddSlot(Put("Shelf", {0, 2}), "Board", {0, 0}, {1, 1});
    board.maxObjectCount = -1;
    SandboxObject &cup = Put("Cup", {1, 3}), &bear = Put("Bear", {1, 3}, {.size = {2, 2}}),
                  &jug = Put("Jug", {1, 3});
    for (SandboxObject* each : {&cup, &bear, &jug}) board.AddObject(*each);
    EXPECT_LT(cup.order(), bear.order()) << "also before what is smaller";
    EXPECT_LT(bear.order(), jug.order());
    board.RemoveObject(cup, &world->object());
    board.AddObject(cup);
    EXPECT_LT(jug.order(), cup.order());
}

TEST_F(SandboxSlotTest, KnowsWhereThingsGo) {
    SandboxObject& shelf = Put("Shelf", {0, 0});
    SandboxSlot& board = AddSlot(shelf, "Board", {0, 3}, {6, 1});
    const auto place = [&](SandboxSlot::SlotType type, Vec2 from, Vec2 size, bool isStick = false) {
        board.slotType = type;
        SandboxObject& thing = Put("Thing", from, {.size = size});
        const Vec2 found = world->object().ToLocal(board.ClosestWorldPoint(thing, false, isStick));
        Destroy(&thing.object());
        return found;
    };
    using enum SandboxSlot::SlotType;
    EXPECT_EQ(place(Line, {1, 1}, {1, 1}), Vec2(0, 3)) << "nothing tells where on it";
    board.placeCollider = *board.eventCollider();
    const struct {
        SandboxSlot::SlotType type;
        Vec2 from, size;
        bool isStick;
        Vec2 to;
    } cases[] = {
        {Point, {1, 1}, {1, 1}, false, {0, 3}},
        {Line, {1, 1}, {1, 1}, false, {1, 3}},
        {Plane, {1, 3.25f}, {1, 1}, false, {1, 3.25f}},
        {Plane, {1, 5}, {1, 1}, false, {1, 3.5f}},
        // What would hang over an end moves inwards, by half its width, or half its length when it stands.
        {Line, {2.75f, 1}, {2, 1}, false, {2, 3}},
        {Line, {-9, 1}, {2, 1}, false, {-2, 3}},
        {Line, {2.75f, 1}, {2, 1}, true, {2.5f, 3}},
    };
    for (const auto& [type, from, size, isStick, to] : cases) {
        const Vec2 found = place(type, from, size, isStick);
        EXPECT_NEAR(found.x, to.x, 0.001f) << from.x << ' ' << size.x;
        EXPECT_NEAR(found.y, to.y, 0.001f) << from.x << ' ' << size.x;
    }
}

TEST_F(SandboxSlotTest, HasRoomForSomeSizesAndKinds) {
    SandboxSlot& board = AddSlot(Put("Shelf", {0, 0}), "Board", {0, 3}, {3, 1});
    SandboxObject &plank = Put("Plank", {0, 0}, {.size = {4, 0.5f}}),
                  &vase = Put("Vase", {0, 0}, {.size = {1, 2}});
    plank.configs.property.isStick = true;
    auto& place = board.configs.place;
    const auto fits = [&](const SandboxObject& thing) { return place.IsMatched(board, thing); };
    EXPECT_FALSE(fits(plank));
    EXPECT_TRUE(fits(vase));
    place.maxHeight = 1;
    EXPECT_FALSE(fits(vase));
    place.isStandStickUp = true;
    EXPECT_FALSE(fits(plank)) << "it stands 4 high";
    place.maxHeight = 4;
    EXPECT_TRUE(fits(plank));
    place.isStandStickUp = place.isLimitWidth = false;
    EXPECT_TRUE(fits(plank));

    auto& list = board.configs.list;
    const auto mayCome = [&](const SandboxObject& thing) { return list.IsMatched(board, thing); };
    EXPECT_TRUE(mayCome(vase));
    list.blackList = {"Vase"};
    EXPECT_FALSE(mayCome(vase));
    EXPECT_TRUE(mayCome(plank));
    list.whiteList = {"Vase"};
    EXPECT_FALSE(mayCome(vase));
    EXPECT_FALSE(mayCome(plank));
}

TEST_F(SandboxSlotTest, CanBeTouchedUntilSomebodyLocksItOrWhatItBelongsTo) {
    SandboxObject& shelf = Put("Shelf", {0, 0});
    const SandboxSlot& board = AddSlot(shelf, "Board", {0, 3}, {3, 1});
    shelf.interactiveLockers.insert(nullptr);
    EXPECT_TRUE(board.Interactive());
    shelf.interactiveLockers.insert(this);
    EXPECT_FALSE(board.Interactive());
    shelf.interactiveLockers.erase(this);
    EXPECT_TRUE(board.Interactive());
}
