#include "game/sandbox/touch/slot_gesture.h"

#include "engine/scene/blueprint.h"
#include "engine/scene/template.h"
#include "game/foundation/notification_center.h"
#include "game/sandbox/behaviours/sandbox_behaviour_drag.h"
#include "game/sandbox/touch/sandbox_drag_trigger.h"
#include "tests/game/sandbox/play_room.h"

using namespace game;
using namespace game::Sandbox;
using SlotGestureTest = PlayRoom;

namespace {

bool IsCarried(const SandboxObject& thing) { return SandboxBehaviourDrag::Of(thing) != nullptr; }

int& CountTaps(SandboxSlot& slot) {
    static std::vector<std::unique_ptr<int>> counts;
    int& taps = *counts.emplace_back(new int(0));
    slot.onClick().Add([&taps] { taps++; });
    return taps;
}

// Listens to its slot from the first moment.
struct Bell final : Component {
    int rings = 0;

    FIELDS(Ring)

    void OnCreate() override {
        if (auto* slot = object().Get<SandboxSlot>()) slot->onClick().Add(this, [this] { Ring(); });
    }
    void Ring() { rings++; }
};
COMPONENT(Bell, "Test.Bell");

}  // namespace

TEST_F(SlotGestureTest, TellsTapsFromDrags) {
    SandboxObject& cup = Put("Cup", {0, 2});
    const int& taps = CountTaps(*cup.mainSlot());

    Tap({0, 2.5f});
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(cup.dragIndex, 0);

    Press({0, 2.5f});
    Wait(0.35);
    EXPECT_TRUE(IsCarried(cup)) << "a finger that rests lifts it, too";
    Release();
    EXPECT_EQ(taps, 1) << "that was no tap";
    Wait(1);

    const Vec2 place = cup.localPosition() + Vec2(0, 0.5f);
    Press(place);
    Move(place + Vec2(0.5f, 0), 1);
    EXPECT_TRUE(IsCarried(cup)) << "a movement lifts it at once";
    Move(place, 1);
    Release();
    EXPECT_EQ(taps, 1);
}

TEST_F(SlotGestureTest, TemplatesSayWhatATapDoes) {
    const Value house = ReadJson(R"({
        "components": {"Sandbox.SandboxObject": {}, "Test.Bell": {}},
        "children": [{"name": "Main", "components": {"Engine.BoxCollider": {},
                      "Sandbox.SandboxSlot": {"isMain": true, "onTap": [{"object": ".", "call": "Ring"}]}}}]})");
    const SceneObject* made = Template(Blueprint::OfTemplate(house, "House")).Make(&world->object());
    RunFrame();
    Tap({0, 0.2f});
    EXPECT_EQ(made->Get<Bell>()->rings, 1);
}

TEST_F(SlotGestureTest, AsksBeforeATapOrADragCounts) {
    SandboxObject& cup = Put("Cup", {0, 2});
    const int& taps = CountTaps(*cup.mainSlot());
    cup.clickPredicate = cup.dragPredicate = [] { return false; };
    Tap({0, 2.5f});
    Press({0, 2.5f});
    Wait(0.5);
    cup.dragPredicate = {};
    Move({1, 2.5f});
    EXPECT_TRUE(IsCarried(cup));
    Release();
    cup.clickPredicate = {};
    EXPECT_EQ(taps, 0);

    Wait(1);
    const int key = 0;
    cup.interactiveLockers.insert(&key);
    Tap(cup.localPosition() + Vec2(0, 0.5f));
    EXPECT_EQ(taps, 0);
}

TEST_F(SlotGestureTest, DoorsAreTappedAndCarryTheWholeThing) {
    // Whichever is there first.
    for (const bool doorIsFirst : {false, true}) {
        SceneObject* root = SceneObject::Create("Car", &world->object());
        root->active(false);
        auto* car = root->Add<SandboxObject>();
        car->configs.drag.isGiver = true;
        const auto addMain = [&] { AddSlot(*car, "Main", {0, 1}, {4, 2}).isMain = true; };
        if (!doorIsFirst) addMain();
        SceneObject& door = AddSlot(*car, "Door", {0, 1}, {1, 1}).object();
        door.localPosition(Vec3(0, 1, -1));
        const auto* bell = door.Add<Bell>();
        if (doorIsFirst) addMain();
        root->active(true);
        RunFrame();

        const Vec2 handle = car->localPosition() + Vec2(0, 1);
        Tap(handle);
        EXPECT_EQ(bell->rings, 1);
        Press(handle);
        Move(handle + Vec2(1, 0));
        EXPECT_TRUE(IsCarried(*car));
        Release();
        EXPECT_EQ(bell->rings, 1);
        Destroy(root);
        RunFrame();
    }
}

TEST_F(SlotGestureTest, ASecondFingerDoesNothingToAThingThatIsHeld) {
    SandboxObject &cup = Put("Cup", {0, 2}), &ball = Put("Ball", {4, 2});
    Press({0, 2.5f}, 0);
    Move({1, 4}, 6, 0);
    Wait(0.3);
    Press({1, 4.3f}, 1);
    Move({3, 6}, 6, 1);
    Release(1);
    EXPECT_TRUE(IsCarried(cup));
    EXPECT_NEAR(cup.localPosition().x, 1, 0.01);

    // It does not take over either when the first one goes.
    Press({1, 4.3f}, 1);
    Release(0);
    EXPECT_FALSE(IsCarried(cup));
    Move({3, 6}, 6, 1);
    EXPECT_FALSE(IsCarried(cup));
    Release(1);
    EXPECT_EQ(cup.dragIndex, 1);

    // But it can carry something else.
    Wait(1);
    const Vec2 place = cup.localPosition() + Vec2(0, 0.5f);
    Press(place, 0);
    Press({4, 2.5f}, 1);
    Move(place + Vec2(0, 2), 6, 0);
    Move({5, 5}, 6, 1);
    EXPECT_TRUE(IsCarried(cup) && IsCarried(ball));
    Release(0);
    EXPECT_TRUE(IsCarried(ball));
}

TEST_F(SlotGestureTest, APopupPutsDownWhatIsCarried) {
    const SandboxObject& cup = Put("Cup", {0, 2});
    Press({0, 2.5f});
    Move({0, 5});
    Framework::NotificationCenter::Post(NotificationName::OnUIPopupWillAppear);
    EXPECT_FALSE(cup.mainSlot()->object().Get<SandboxDragTrigger>()->downEventData);
    Move({3, 5});
    Wait(1);
    EXPECT_FALSE(IsCarried(cup));
    EXPECT_LT(cup.localPosition().x, 0.1f);
}

TEST_F(SlotGestureTest, AListKeepsTheFingerUnlessTheThingIsPulledOut) {
    SandboxObject& cup = Put("Cup", {0, 4});
    const int& taps = CountTaps(*cup.mainSlot());
    auto* list = SceneObject::Create("List")->Add<SandboxDragTrigger>();
    int begins = 0, drags = 0, ends = 0;
    list->onBeginDrag.Add([&](PointerEvent&) { begins++; });
    list->onDrag.Add([&](PointerEvent&) { drags++; });
    list->onEndDrag.Add([&](PointerEvent&) { ends++; });
    cup.mainSlot()->AddDragEventThief(list);

    // Sideways, then up: too late to be meant for the thing. Back over the thing it is no tap either.
    Press({0, 4.5f});
    Move({2.5f, 4.5f});
    Move({2.5f, 6});
    Move({0, 4.5f});
    Release();
    EXPECT_EQ(begins, 1);
    EXPECT_GT(drags, 10);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(cup.dragIndex, 0);
    EXPECT_EQ(taps, 0);

    Press({0, 4.5f});
    Move({0.2f, 5.5f});
    EXPECT_EQ(ends, 2);
    EXPECT_TRUE(IsCarried(cup));
    EXPECT_FALSE(cup.mainSlot()->dragEventThief());
    Release();
    EXPECT_EQ(ends, 2);

    // A finger that rests takes it out, too.
    Wait(1);
    cup.mainSlot()->AddDragEventThief(list);
    Press(cup.localPosition() + Vec2(0, 0.5f));
    Wait(0.4);
    EXPECT_TRUE(IsCarried(cup));
    EXPECT_FALSE(cup.mainSlot()->dragEventThief());
}
