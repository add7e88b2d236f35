#include "game/foundation/touch_event_trigger.h"

#include "engine/scene/scenes.h"
#include "game/foundation/drag_scroll_rect.h"
#include "game/foundation/event_trigger_listener.h"
#include "game/foundation/pointer_triggers.h"
#include "tests/game/foundation/touch_fixture.h"

using namespace engine;
using game::DragScrollRect;
using game::TouchEventData;
using game::TouchEventTrigger;
using game::TouchTest;
using game::PAVEN::MODULE::EventTriggerListener;

TEST_F(TouchTest, AFingerClicksUnlessItMovesTooFar) {
    struct Case {
        Vec2 way;
        const char* told;
        float angle;
    };
    constexpr float unset = std::numeric_limits<float>::lowest();
    Listen(MakeButton("A", {0, 0}));
    for (const auto& [way, expected, angle] :
         {Case{{0, 0}, "A:began0 A:ended0 A:click0 ", unset},
          Case{{9.9f, 0}, "A:began0 A:moved0 A:moved0 A:ended0 A:click0 ", unset},
          Case{{10, 0}, "A:began0 A:moved0 A:moved0 A:ended0 ", 0},
          Case{{0, -12}, "A:began0 A:moved0 A:moved0 A:ended0 ", -90},
          Case{{-300, 0}, "A:began0 A:moved0 A:moved0 A:ended0 ", 180}}) {
        Press(0, {0, 0});
        if (way != Vec2(0)) {
            MoveBy(0, way);
            EXPECT_NEAR(last.deltaInWorld.x, way.x / 100, 1e-4f);
            MoveBy(0, -way);
        }
        Release(0);
        EXPECT_EQ(Told(), expected);
        EXPECT_EQ(last.dragOutAngle, angle);
    }
}

TEST_F(TouchTest, OneObjectOwnsAllTouchesAndHearsTheFirst) {
    TouchEventTrigger& a = Listen(MakeButton("A", {0, 0}));
    Listen(MakeButton("B", {3, 0}));
    Press(0, {0, 0});
    Press(1, {3, 0});
    Release(1);
    Press(1, {0, 0});
    Release(1);
    EXPECT_EQ(TouchEventTrigger::current(), &a);
    EXPECT_EQ(Told(), "A:began0 ");
    Release(0);
    Press(0, {3, 0});
    Release(0);
    EXPECT_EQ(Told(), "A:ended0 A:click0 B:began0 B:ended0 B:click0 ");

    // A palm rests beside them.
    Press(0, {6, 0});
    for (const float place : {0.0f, 3.0f}) {
        Press(1, {place, 0});
        Release(1);
    }
    Release(0);
    EXPECT_EQ(Told(), "A:began1 A:ended1 A:click1 B:began1 B:ended1 B:click1 ");

    a.multiTouchEnabled = true;
    size_t most = 0, calls = 0;
    a.onMultiTouchEvent.Add([&](SceneObject&, const TouchEventTrigger::TouchEventDataDict& touches) {
        most = std::max(most, touches.size());
        calls++;
    });
    Press(0, {0, 0});
    Press(1, {0, 0});
    RunFrame();
    Release(0);
    Release(1);
    EXPECT_EQ(Told(), "A:began0 A:began1 A:ended0 A:click0 A:ended1 A:click1 ");
    EXPECT_EQ(most, 2);
    EXPECT_EQ(calls, 3) << "only when something happened and fingers remain";
}

TEST_F(TouchTest, TouchesCanBeForgottenAndNoneIsLost) {
    TouchEventTrigger& a = Listen(MakeButton("A", {0, 0}));
    Press(0, {0, 0});
    a.BreakTouch(0);
    Release(0);
    EXPECT_EQ(Told(), "A:began0 ");

    a.OnPointerDown(*PointerEvent::Create(7, {960, 540}));
    RunFrame();
    EXPECT_EQ(Told(), "A:began7 A:ended7 A:click7 ") << "no finger is on the screen";

    Press(0, {0, 0});
    a.object().active(false);
    Release(0);
    a.object().active(true);
    RunFrame();
    EXPECT_EQ(Told(), "A:began0 A:ended0 ") << "nobody clicked what came back";

    a.Clear();
    Press(0, {0, 0});
    Release(0);
    EXPECT_EQ(Told(), "");
}

TEST_F(TouchTest, AClickFollowsOnlyTheEndOfATouch) {
    TouchEventTrigger& a = Listen(MakeButton("A", {0, 0}));
    a.onTouchEnded.Add([&](SceneObject& button, TouchEventData&) { button.active(false); });
    Press(0, {0, 0});
    Release(0);
    EXPECT_EQ(Told(), "A:began0 A:ended0 A:click0 ") << "also when the end hides it";

    // A handle on the button takes the drag.
    SceneObject& b = MakeButton("B", {3, 0});
    Listen(b);
    SceneObject& handle = MakeButton("Handle", {3, 0});
    handle.parent(&b);
    handle.localPosition({0, 0, -1});
    handle.Add<game::DragTrigger>();
    Press(0, {3, 0});
    MoveBy(0, {9, 0});
    Release(0);
    EXPECT_EQ(Told(), "B:began0 B:ended0 ");
}

TEST_F(TouchTest, ThereIsAlwaysAnEventSystem) {
    const auto count = [] { return Scenes::FindAll<EventSystem>().size(); };
    EXPECT_EQ(count(), 0);
    MakeButton("A", {0, 0}).Add<TouchEventTrigger>();
    EXPECT_EQ(count(), 1);
    Scenes::FindFirst<EventSystem>()->enabled(false);
    MakeButton("B", {0, 0}).Add<TouchEventTrigger>();
    EXPECT_EQ(count(), 1) << "also while it is off";
}

TEST_F(TouchTest, AListScrollsByWhatLiesInIt) {
    SceneObject::Create("EventSystem")->Add<EventSystem>();
    SceneObject* list = SceneObject::Create("List");
    auto* scroll = list->Add<ScrollView>();
    scroll->content = UiRect::Of(*SceneObject::Create("Content", list));
    scroll->content->size({100, 1000});
    SceneObject& item = MakeButton("Item", {0, 0});
    item.parent(&scroll->content->object());
    Listen(item);
    item.Add<DragScrollRect>();
    const auto height = [&] { return scroll->content->position().y; };

    const float start = height();
    Press(0, {0, 0});
    MoveBy(0, {0, 50});
    MoveBy(0, {0, 50});
    const float pushed = height();
    EXPECT_GT(pushed, start);
    item.Get<DragScrollRect>()->enabled(false);
    MoveBy(0, {0, 50});
    EXPECT_EQ(height(), pushed);
}

TEST_F(TouchTest, ListenersHearEachKindOfTouch) {
    SceneObject::Create("EventSystem")->Add<EventSystem>();
    SceneObject& button = MakeButton("A", {0, 0});
    EventTriggerListener& listener = EventTriggerListener::Get(button);
    EXPECT_EQ(&EventTriggerListener::Get(button), &listener);
    const auto write = [this](const char* what) {
        return [this, what](SceneObject& sender, PointerEvent&) { told += sender.name() + ":" + what + " "; };
    };
    listener.SetCommonClick(write("never"), write("never"));
    listener.SetCommonClick(write("down"), write("up"));
    listener.OnTarnClick.Add([this] { told += "tarn "; });
    Press(0, {0, 0});
    Release(0);
    EXPECT_EQ(Told(), "A:down A:up tarn ");

    listener.OnClick.Add(write("click"));
    listener.OnEnter.Add(write("enter"));
    listener.OnExit.Add(write("exit"));
    listener.OnInitializePotentialDragging.Add(write("potential"));
    listener.OnBeginDragging.Add(write("begin"));
    listener.OnDragging.Add(write("drag"));
    listener.OnEndDragging.Add(write("end"));
    Press(0, {0, 0});
    MoveBy(0, {20, 0});
    Release(0);
    EXPECT_EQ(Told(), "A:enter A:down A:potential A:begin A:drag A:up A:click tarn A:end A:exit ");

    EventTriggerListener::Remove(button);
    Press(0, {0, 0});
    Release(0);
    EXPECT_EQ(Told(), "");
}

TEST_F(TouchTest, TriggersTellASingleKind) {
    SceneObject::Create("EventSystem")->Add<EventSystem>();
    SceneObject& toy = MakeButton("Toy", {0, 0});
    const auto listen = [&](Event<PointerEvent&>& event, const char* what) {
        event.Add([this, what](PointerEvent&) { told += std::string(what) + " "; });
    };
    listen(toy.Add<game::BeginDragTrigger>()->onBeginDrag, "begin");
    listen(toy.Add<game::DragTrigger>()->onDrag, "drag");
    listen(toy.Add<game::EndDragTrigger>()->onEndDrag, "end");
    listen(toy.Add<game::PointerUpTrigger>()->onPointerUp, "up");
    listen(toy.Add<game::PointerClickTrigger>()->onPointerClick, "click");
    Press(0, {0, 0});
    MoveBy(0, {20, 0});
    Release(0);
    EXPECT_EQ(Told(), "begin drag up click end ");
}
