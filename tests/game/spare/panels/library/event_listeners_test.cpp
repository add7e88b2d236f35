/*
 * Presses and moves fingers over things in the world and compares what three kinds of receivers
 * are told: listeners on colliders, components that take messages, and a delegate that turns
 * messages into events. They all write into one string, and Told hands it over and empties it, so
 * each check sees just what came since the last one.
 */
#include "game/spare/panels/library/collider_event_checker.h"
#include "game/spare/panels/library/game_view_input_manager.h"
#include "game/spare/panels/library/ugui_event_delegate.h"
#include "tests/game/panels/library/world_touch.h"

using namespace engine;
using namespace game::PVLibraryTarnUGUI;
using game::InputTool;

namespace {

std::string told;

std::string Told() { return std::exchange(told, ""); }

// Writes down what it is told, as "A:OnDown ".
class Diary : public Component, public HandlesMessage {
 public:
    void OnMessage(std::string_view name, const std::any& record) override {
        // The cast throws if a message brings anything but a TouchEvent.
        last = std::any_cast<TouchEvent>(record);
        told += object().name() + ":" + std::string(name) + " ";
    }
    TouchEvent last;
};
COMPONENT(Diary, "Test.TouchDiary");

class EventListenersTest : public WorldTouch {
 protected:
    // The string outlives a test, so what the last one left has to go.
    EventListenersTest() { told.clear(); }

    static void Listen(SceneObject& object) {
        auto& listener = ColliderEventTriggerListener::Get(object);
        const auto write = [](const char* what) {
            return [what](SceneObject& sender) { told += sender.name() + ":" + what + " "; };
        };
        listener.OnClick.Add(write("click"));
        listener.OnDown.Add(write("down"));
        listener.OnUp.Add(write("up"));
    }
};

}  // namespace

TEST_F(EventListenersTest, APressReachesTheTopmostListenerThroughOthers) {
    // A smaller z is nearer. "Deaf" lies in front but has no listener, so the press goes through
    // it to "Near" and stops there.
    Listen(Put("Far", {0, 0, 2}));
    Listen(Put("Near", {0, 0, 1}));
    Put("Deaf", {0, 0, 0});
    Put("Alone", {3, 0, 0});
    // The two listeners share one checker.
    EXPECT_EQ(Scenes::FindAll<ColliderEventChecker>().size(), 1u);

    Press({0, 0});
    EXPECT_EQ(Told(), "Near:click Near:down ");
    // The listener that was pressed gets its "up" wherever the finger is released.
    Move({3, 0});
    Release();
    EXPECT_EQ(Told(), "Near:up ");

    // This sets the state of a press that hasn't ended. The press on "Alone" must replace it, or
    // "Near" would hear of the release.
    ColliderEventTriggerListener::mChecker->mListener =
        Scenes::Find("Near")->Get<ColliderEventTriggerListener>();
    Press({3, 0});
    Release();
    EXPECT_EQ(Told(), "") << "who doesn't listen ends the press before";

    InputTool::isOnUI = true;
    Press({0, 0});
    Release();
    EXPECT_EQ(Told(), "");
}

TEST_F(EventListenersTest, ThingsInTheWorldAreToldWhatAFingerDoes) {
    auto* manager = SceneObject::Create("Manager")->Add<GameViewInputManager>();
    auto* a = Put("A", {0, 0, 0}).Add<Diary>();
    Put("B", {3, 0, 0}).Add<Diary>();
    RunFrame();

    Press({0, 0});
    EXPECT_EQ(Told(), "A:OnDown A:OnMove ");
    Move({3, 0});
    // What lies under the finger is told first, then what was pressed. The distance is in units of
    // the world.
    EXPECT_EQ(Told(), "B:OnMove A:OnMove ");
    EXPECT_NEAR(a->last.delta.x, 3, 1e-3f);
    Release();
    EXPECT_EQ(Told(), "A:OnClick A:OnUp ") << "a short press clicks, even if the finger slips off";

    Press({0, 0});
    // After 0.6 seconds a release no longer counts as a click. What was told during the wait
    // doesn't matter here and is thrown away.
    Wait(0.6f);
    Told();
    Release();
    EXPECT_EQ(Told(), "A:OnUp ");

    Press({6, 0});
    Move({3, 0});
    Release();
    EXPECT_EQ(Told(), "B:OnMove B:OnClickNone ") << "it was pressed beside everything";

    // A receiver gets the messages for itself, even though the finger is nowhere near it.
    manager->messageReceiver = Put("All", {-3, 0, 0});
    manager->messageReceiver->Add<Diary>();
    Press({6, 0});
    Release();
    EXPECT_EQ(Told(), "All:OnMove All:OnClickNone All:OnUp ");

    // A press that begins on the interface is ignored to its end, even if the flag is gone by the
    // release.
    InputTool::isOnUI = true;
    Press({0, 0});
    InputTool::isOnUI = false;
    Release();
    EXPECT_EQ(Told(), "");
}

TEST_F(EventListenersTest, MessagesBecomeEventsWithPlacesOnTheScreen) {
    SceneObject* object = SceneObject::Create("Object");
    auto* touch = object->Add<UGUIEventDelegate>();
    touch->OnTouchBegin.Add([](UGUIEventDelegate&) { told += "begin "; });
    touch->OnMoving.Add([](UGUIEventDelegate&) { told += "move "; });
    touch->OnTouchEnd.Add([](UGUIEventDelegate&) { told += "end "; });
    touch->OnSingleClick.Add([](UGUIEventDelegate&) { told += "click "; });
    Tell(object, "OnPress", true);
    EXPECT_EQ(Told(), "") << "there is no finger";

    Press({0, 0});
    Tell(object, "OnPress", true);
    // With 100 pixels to a unit, the last move from 1 to 3 gives an offset of 200 and the whole
    // way from 0 a total of 300. The (7, 7) of the message isn't used.
    Move({1, 0});
    Move({3, 0});
    Tell(object, "OnDrag", Vec2(7, 7));
    EXPECT_NEAR(touch->PixelOffsetPos.x, 200, 0.1f);
    EXPECT_NEAR(touch->PixelTotalOffsetPos.x, 300, 0.1f);
    Release();
    Tell(object, "OnPress", false);
    Tell(object, "OnClick", TouchEvent());
    EXPECT_EQ(Told(), "begin move end click ");
    EXPECT_EQ(touch->PixelOffsetPos, Vec2(0));
}
