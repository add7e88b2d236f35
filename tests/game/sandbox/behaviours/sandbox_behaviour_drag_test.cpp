#include "game/sandbox/behaviours/sandbox_behaviour_drag.h"

#include "game/sandbox/objects/board.h"
#include "tests/game/sandbox/behaviours/ear.h"
#include "tests/game/sandbox/play_room.h"

using namespace game::Sandbox;

namespace {

struct SandboxBehaviourDragTest : PlayRoom {
    using Tag = SandboxSlot::SlotTag;

    // A shelf or the like, whose board lies on its foot.
    SandboxObject& PutShelf(const char* name, Vec2 place, Tag tag = Tag::Platform) {
        SandboxObject& shelf = Put(name, place, {.isFurniture = true});
        AddBoard(shelf, tag);
        return shelf;
    }
    static SandboxSlot& AddBoard(SandboxObject& thing, Tag tag = Tag::Platform) {
        SandboxSlot& board = AddSlot(thing, "Board", {0, 0.5f}, {3, 1}, tag);
        board.maxObjectCount = -1;
        return board;
    }
    // How far in front something stands.
    static void Stand(SandboxObject& thing, float z) {
        thing.object().localPosition(Vec3(thing.localPosition(), z));
    }
    // Puts it there from its own place.
    void Drop(const SandboxObject& thing, Vec2 place) const {
        Carry(At(thing) + Vec2(0, 0.3f), place);
        Wait(1);
    }
    static const SandboxObject* HolderOf(const SandboxObject& thing) {
        return thing.belongSlot ? thing.belongSlot->sandboxObject() : nullptr;
    }
};

}  // namespace

TEST_F(SandboxBehaviourDragTest, LooksInTheHandAsItsTemplateSays) {
    SandboxObject& cup = Put("Cup", {0, 2});
    cup.configs.drag.dragOffset = {0, -0.5f};
    cup.configs.drag.dragAngle = 30;
    cup.configs.drag.dragScale = {1.5f, 1.5f};
    Press({0.2f, 2.5f});
    Move({3, 5});
    Wait(0.3);
    EXPECT_NEAR(cup.localPosition().x, 3, 0.01) << "the finger holds its middle, wherever it took it";
    EXPECT_NEAR(cup.localPosition().y, 4.5f, 0.01);
    EXPECT_NEAR(cup.localEulerAngles(), 30, 0.01);
    EXPECT_NEAR(cup.localScale().x, 1.5f, 0.01);
    Release();
    Wait(0.3);
    EXPECT_NEAR(cup.localEulerAngles(), 0, 0.01);
    EXPECT_NEAR(cup.localScale().x, 1, 0.01);
}

TEST_F(SandboxBehaviourDragTest, FallsToTheGroundAndHopsOnce) {
    SandboxObject& cup = Put("Cup", {0, 2});
    Press({0, 2.5f});
    Move({3, 8});
    Wait(0.3);
    Release();
    ASSERT_TRUE(cup.destination);
    EXPECT_NEAR(cup.destination->y, 0.5f, 0.001);
    Wait(0.3);
    EXPECT_GT(cup.localPosition().y, 1) << "7.5 units take half a second";
    Wait(0.3);
    EXPECT_GT(cup.localPosition().y, 0.51f) << "it hops";
    Wait(0.3);
    EXPECT_NEAR(cup.localPosition().y, 0.5f, 0.001);
    EXPECT_EQ(cup.order(), -500);
    EXPECT_FALSE(cup.destination);
}

TEST_F(SandboxBehaviourDragTest, IsCaughtInTheAir) {
    SandboxObject& cup = Put("Cup", {0, 2});
    Press({0, 2.5f});
    Move({0, 9});
    Wait(0.3);
    Release();
    Wait(0.2);
    Press(cup.localPosition() + Vec2(0, 0.4f));
    Move({2, 6});
    EXPECT_FALSE(cup.destination);
    Wait(1);
    EXPECT_NEAR(cup.localPosition().y, 6, 0.01) << "it neither falls on nor is dropped again";
    EXPECT_EQ(cup.dragIndex, 2);
}

TEST_F(SandboxBehaviourDragTest, StaysInTheWorld) {
    AddGround();
    SandboxCameraController::instance()->normalizedPosition({1, 1});
    RunFrame();
    const SandboxObject& cup = Put("Cup", {15, 2});
    Press({15, 2.5f});
    Move({19, -3});
    Wait(0.3);
    EXPECT_NEAR(cup.localPosition().y, 0, 0.01);
    Move({19.9f, 4});
    Wait(0.3);
    Release();
    Wait(1);
    EXPECT_NEAR(cup.localPosition().x, 19.5f, 0.01) << "nothing of it lies outside";
}

TEST_F(SandboxBehaviourDragTest, TurnsWhereItIsSwiftlyCarried) {
    SandboxObject& car = Put("Car", {0, 2});
    car.configs.drag.isDragWithFlip = true;
    Press({0, 2.5f});
    Move({0.5f, 4}, 1);
    Move({5, 4}, 6);
    EXPECT_TRUE(car.isFlipMainSlot());
    Move({0, 4}, 30);
    EXPECT_TRUE(car.isFlipMainSlot()) << "slow movements don't turn it";
    Move({-5, 4}, 6);
    EXPECT_FALSE(car.isFlipMainSlot());
    car.configs.drag.isFaceRight = true;
    Move({-8, 4}, 3);
    EXPECT_TRUE(car.isFlipMainSlot());
}

TEST_F(SandboxBehaviourDragTest, WakesWhatItPassesAndGoesToTheNearest) {
    SandboxObject& near = Put("Near", {3, 2}, {.isFurniture = true});
    SandboxObject& far = Put("Far", {3, 3}, {.isFurniture = true});
    SandboxObject& passed = Put("Passed", {0, 6}, {.isFurniture = true});
    for (SandboxObject* each : {&far, &near, &passed}) {
        AddContact(*each, {0, 0}, {2, 4});
        Ear::Heard(*each);
    }
    const SandboxObject& cup = Put("Cup", {-3, 6});
    Press({-3, 6.5f});
    Move({0, 6}, 12);
    Move({3, 3}, 20);
    Wait(0.1);
    EXPECT_EQ(Ear::Heard(passed), "EnterContact EndContact");
    EXPECT_EQ(Ear::Heard(near), "EnterContact");
    Release();
    EXPECT_EQ(Ear::Heard(far), "EnterContact EndContact");
    EXPECT_EQ(Ear::Heard(near), "StartContact EndContact");
    Wait(1);
    EXPECT_NEAR(cup.localPosition().y, 0.5f, 0.001) << "nobody took it";
}

TEST_F(SandboxBehaviourDragTest, IsAsLargeOnFurnitureOfAnotherSizeAsBesideIt) {
    const SandboxObject &shelf = PutShelf("Shelf", {0, 3}), &cup = Put("Cup", {-6, 1});
    shelf.FindSlot("Board")->localScale({0.5f, 0.5f});
    Drop(cup, {0, 3.5f});
    ASSERT_EQ(HolderOf(cup), &shelf);
    EXPECT_NEAR(cup.object().worldScale().x, 1, 0.001);
    Drop(cup, {5, 3});
    EXPECT_NEAR(cup.object().worldScale().x, 1, 0.001);
}

TEST_F(SandboxBehaviourDragTest, OfTwoAsNearTheFirstThatWokeTakesIt) {
    SandboxObject &right = PutShelf("Right", {3, 4}), &left = PutShelf("Left", {1, 4});
    for (SandboxObject* each : {&left, &right}) Stand(*each, -2);
    left.object().localPosition(Vec3(1, 4, -2.00005f));
    for (const float from : {-4.f, 8.f}) {
        SandboxObject& cup = Put("Cup", {from, 6});
        Press({from, 6.3f});
        Move({2, 4.4f}, 60);
        Wait(0.3);
        Release();
        EXPECT_EQ(HolderOf(cup), from < 0 ? &left : &right);
    }
}

TEST_F(SandboxBehaviourDragTest, LandsOnWhatLiesBelow) {
    AddGround();
    const SandboxObject& shelf = PutShelf("Shelf", {0, 3});
    const SandboxObject& rail = PutShelf("Rail", {0, 5}, Tag::Floor);
    const SandboxObject& cup = Put("Cup", {-6, 1});
    Drop(cup, {0, 8});
    EXPECT_EQ(HolderOf(cup), &shelf) << "a floor line takes only what is put on it";
    Drop(Put("Ball", {-6, 1}), {0, 5.2f});
    EXPECT_EQ(rail.FindSlot("Board")->objectCount(), 1);

    // On the ground it lies where it was let go, in front of what stands further up.
    const SandboxObject& far = Put("Far", {-6, 1.5f});
    Drop(cup, {5, 1.2f});
    EXPECT_NEAR(cup.localPosition().y, 1.199f, 0.01);
    EXPECT_EQ(HolderOf(cup)->object().name(), "Ground");
    EXPECT_GT(cup.order(), far.order());
}

TEST_F(SandboxBehaviourDragTest, StandsOnTheBoardThatTheFingerPointsAt) {
    AddGround();
    // The board lies so high above the foot of its shelf.
    const auto putBoard = [&](const char* name, Vec2 place, float height) -> SandboxObject& {
        SandboxObject& shelf = Put(name, place, {.isFurniture = true});
        SceneObject& top = AddSlot(shelf, "Top", {0, height}, {1, 1}, Tag::Platform).object();
        SceneObject::Create("Place", &top)->Add<LineCollider>();
        top.Add<Board>();
        return shelf;
    };
    const SandboxObject &onTheWall = putBoard("Shelf", {0, 5}, 0.6f), &low = putBoard("Sledge", {8, 1}, 0.1f);
    SandboxObject& ball = Put("Ball", {-6, 1});
    ball.configs.drag.dragOffset = {0, -0.5f};
    Drop(ball, {0, 5.6f});
    EXPECT_EQ(HolderOf(ball), &onTheWall);
    Drop(ball, {8, 1.1f});
    EXPECT_EQ(HolderOf(ball), &low);
    Drop(ball, {8, 0.7f});
    EXPECT_EQ(HolderOf(ball)->object().name(), "Ground") << "it lies on the floor before " << low.variety;
}

TEST_F(SandboxBehaviourDragTest, PassesWhatIsFullOrLocked) {
    const SandboxObject &low = PutShelf("Low", {0, 2}), &high = PutShelf("High", {0, 5});
    const SandboxObject& cup = Put("Cup", {-6, 1});
    high.FindSlot("Board")->maxObjectCount = 0;
    Drop(cup, {0, 5.3f});
    EXPECT_EQ(HolderOf(cup), &low);
    const int key = 0;
    low.FindSlot("Board")->interactiveLockers.insert(&key);
    Press(At(cup) + Vec2(0, 0.3f));
    Move({4, 5});
    Wait(0.5);
    EXPECT_EQ(HolderOf(cup), &low) << "nothing leaves a locked slot";
    Release();
}

TEST_F(SandboxBehaviourDragTest, NothingComesToLieInItself) {
    AddGround();
    SandboxObject& box = Put("Box", {0, 1}, {.size = {4, 2}});
    SandboxObject& tray = Put("Tray", {6, 1}, {.size = {2, 0.5f}});
    SandboxObject& cup = Put("Cup", {-6, 1});
    for (SandboxObject* each : {&box, &tray, &cup}) AddBoard(*each).isEventBlock = true;
    Drop(tray, {0, 1.6f});
    Drop(cup, {0, 2.2f});
    ASSERT_EQ(HolderOf(tray), &box);
    ASSERT_EQ(HolderOf(cup), &tray);
    Ear::Heard(box);

    Press({1.8f, 2.6f});
    Move({1, 4}, 30);
    Wait(0.5);
    ASSERT_TRUE(SandboxBehaviourDrag::Of(box));
    Release();
    Wait(1);
    EXPECT_EQ(HolderOf(box)->object().name(), "Ground");
    EXPECT_TRUE(cup.LiesIn(box));
}

TEST_F(SandboxBehaviourDragTest, ABoardHidesWhatLiesBehindIt) {
    AddGround();
    SandboxObject &drawer = PutShelf("Drawer", {0, 5}), &board = Put("Board", {0, 4}, {.isFurniture = true});
    SandboxSlot& cover = AddSlot(board, "Cover", {0, 1}, {4, 3});
    const SandboxObject& cup = Put("Cup", {-6, 1});
    Drop(cup, {0, 5.3f});
    EXPECT_EQ(HolderOf(cup), &drawer);
    cover.isEventBlock = true;
    Drop(cup, {1, 5.4f});
    EXPECT_EQ(HolderOf(cup)->object().name(), "Ground");
    EXPECT_LT(cup.localPosition().y, 2.01f);
}

TEST_F(SandboxBehaviourDragTest, ComesBeforeThePersonOverWhomItIsLetGo) {
    AddGround();
    SandboxObject& mum = Put("Mum", {3, 0.8f}, {.size = {1.4f, 3}});
    AddSlot(mum, "HandL", {1.5f, 2}, {0.5f, 0.5f}, Tag::Hand);
    const SandboxObject& cup = Put("Cup", {-6, 1});
    Drop(cup, {3, 1.6f});
    EXPECT_LT(cup.localPosition().y, 0.8f);
    EXPECT_GT(cup.order(), mum.order());
    Drop(cup, {4.5f, 2.8f});
    EXPECT_EQ(HolderOf(cup), &mum);

    // Also from over the head, before everybody who stands there, and whoever lets it go.
    const SandboxObject& girl = Put("Girl", {3.2f, 0.4f}, {.size = {1.4f, 2}});
    AddSlot(Scenes::Find("Girl")->Need<SandboxObject>(), "HandL", {1.5f, 1}, {0.5f, 0.5f}, Tag::Hand);
    Drop(cup, {3, 5});
    EXPECT_GT(cup.order(), girl.order());
    SandboxObject& ball = Put("Ball", {3, 5});
    SandboxBehaviour::PutDown(ball, ball.object().worldPosition());
    EXPECT_NEAR(ball.destination->x, 1.75f, 0.3f) << "beside them, where it hides nobody, nor the cup";
}

TEST_F(SandboxBehaviourDragTest, IsSeenWhereItLands) {
    AddGround();
    SandboxObject& horse = Put("Horse", {3, 1}, {.size = {3, 3}});
    SandboxBehaviour::PutDown(horse, horse.object().worldPosition());
    Wait(1);
    const SandboxObject& cup = Put("Cup", {-6, 1});
    Drop(cup, {3, 2});
    EXPECT_GT(cup.order(), horse.order());

    // A stage takes what is let go over it, whatever stands before that.
    SandboxObject& stage = PutShelf("Stage", {3, 2});
    Stand(stage, 2);
    for (const float height : {8.f, 2.5f}) {
        Drop(cup, {3, height});
        EXPECT_EQ(HolderOf(cup), &stage);
    }
}

TEST_F(SandboxBehaviourDragTest, IsTakenByTheHandThatReachedForIt) {
    AddGround();
    SandboxObject& mum = Put("Mum", {3, 0.8f}, {.size = {1.4f, 3}});
    const SandboxSlot& hand = AddSlot(mum, "HandL", {1.5f, 2}, {0.5f, 0.5f}, Tag::Hand);
    const SandboxObject& cup = Put("Cup", {-6, 1});
    for (const bool isCarriedOn : {true, false}) {
        Press(At(cup) + Vec2(0, 0.3f));
        Move({4.5f, 2.8f});
        Frames(8);
        hand.object().localPosition(Vec2(1.5f, 4));
        if (isCarriedOn) Move({7, 2.8f});
        Frames(8);
        Release();
        Wait(1);
        EXPECT_EQ(HolderOf(cup) == &mum, !isCarriedOn);
        hand.object().localPosition(Vec2(1.5f, 2));
    }
}

TEST_F(SandboxBehaviourDragTest, GoesToTheOtherHandWhenOneIsFull) {
    AddGround();
    SandboxObject& mum = Put("Mum", {3, 0.8f}, {.size = {1.4f, 3}});
    AddSlot(mum, "HandL", {-1, 2}, {0.5f, 0.5f}, Tag::Hand);
    AddSlot(mum, "HandR", {1, 2}, {0.5f, 0.5f}, Tag::Hand);
    const SandboxObject &cup = Put("Cup", {-6, 1}), &ball = Put("Ball", {-8, 1});
    for (const SandboxObject* each : {&cup, &ball}) Drop(*each, {4, 2.8f});
    EXPECT_EQ(cup.belongSlot, mum.FindSlot("HandR"));
    EXPECT_EQ(ball.belongSlot, mum.FindSlot("HandL"));
}

TEST_F(SandboxBehaviourDragTest, GoesToTheHandItIsHeldToAndNotToTheTableBelow) {
    AddGround();
    SandboxObject& mum = Put("Mum", {3, 1.4f}, {.size = {1.4f, 3}});
    AddSlot(mum, "HandL", {1.5f, 1.2f}, {0.5f, 0.5f}, Tag::Hand);
    SandboxObject& table = Put("Table", {4.5f, 1}, {.isFurniture = true});
    SceneObject& top = AddSlot(table, "Top", {0, 0}, {1, 1}, Tag::Platform).object();
    SceneObject::Create("Place", &top)->Add<LineCollider>();
    top.Add<Board>();
    Stand(table, -2);
    const SandboxObject& cup = Put("Cup", {-6, 1});
    Drop(cup, {4.5f, 2.2f});
    EXPECT_EQ(HolderOf(cup), &mum);
    Drop(cup, {4.5f, 1.4f});
    EXPECT_EQ(HolderOf(cup), &table);
}

TEST_F(SandboxBehaviourDragTest, BearsThatThingsGoMeanwhile) {
    AddGround();
    SandboxObject &shelf = PutShelf("Shelf", {0, 5}), &cup = Put("Cup", {-6, 1});
    Press({-6, 1.5f});
    Move({0, 5.3f}, 20);
    Destroy(&shelf.object());
    RunFrame();
    Release();
    Wait(1);
    EXPECT_EQ(HolderOf(cup)->object().name(), "Ground");

    Press(cup.localPosition() + Vec2(0, 0.3f));
    Move({3, 5}, 10);
    Destroy(&cup.object());
    Frames(2);
    Move({0, 5}, 10);
    Release();
    EXPECT_FALSE(SandboxCamera::instance()->focusedObject());
}
