#include <map>

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/log.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/drawn_behind.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/sorting_group.h"
#include "engine/geometry/collider.h"
#include "engine/input/fingers.h"
#include "engine/input/wheel.h"
#include "engine/pointer/drawn_thing.h"
#include "engine/pointer/event_system.h"
#include "engine/pointer/handlers.h"
#include "engine/pointer/input_module.h"
#include "engine/pointer/touchable.h"
#include "engine/scene/layers.h"
#include "engine/scene/world.h"
#include "engine/screen/screen.h"
#include "tests/engine/scene/diary.h"

using namespace engine;

namespace {

// Write down what they hear, as "Cup:down".
class Listener : public Component {
 public:
    // Whose event it was, by finger.
    std::map<int, Ref<PointerEvent>> events;

 protected:
    void Write(const std::string& what, PointerEvent& event) {
        events[event.finger] = event;
        Diary::Write(object().name() + ":" + what + (event.finger > 0 ? std::to_string(event.finger) : ""));
    }
};

class Clickable final : public Listener, public HandlesClick {
    void OnPointerClick(PointerEvent& event) override {
        Write(event.dragging ? "click while dragging" : "click", event);
    }
};

class Pressable final : public Listener, public HandlesDown, public HandlesUp {
    void OnPointerDown(PointerEvent& event) override { Write("down", event); }
    void OnPointerUp(PointerEvent& event) override { Write("up", event); }
};

class Feeler final : public Listener, public HandlesEnter, public HandlesExit {
    void OnPointerEnter(PointerEvent& event) override { Write("enter", event); }
    void OnPointerExit(PointerEvent& event) override { Write("exit", event); }
};

class Carried final : public Listener,
                      public HandlesPotentialDrag,
                      public HandlesBeginDrag,
                      public HandlesDrag,
                      public HandlesEndDrag {
    void OnPotentialDrag(PointerEvent& event) override { Write("potential", event); }
    void OnBeginDrag(PointerEvent& event) override { Write("begin", event); }
    void OnDrag(PointerEvent& event) override { Write("drag", event); }
    void OnEndDrag(PointerEvent& event) override { Write("end", event); }
};

class Receiver final : public Listener, public HandlesDrop, public HandlesScroll {
    void OnDrop(PointerEvent& event) override { Write("drop", event); }
    void OnScroll(PointerEvent& event) override { Write("scroll", event); }
};

class Newcomer final : public Listener, public HandlesDown {
 public:
    void OnFirstFrame() override { Diary::Write(object().name() + ":first"); }
    void OnPointerDown(PointerEvent& event) override { Write("down", event); }
};

// A picture on the glass, over all cameras or in one.
class Pane final : public Renderer, public Touchable {
 public:
    Ref<Camera> shownBy;
    Rect area;

    Pane() : Touchable(this) {}
    const Camera* camera() const override { return shownBy.get(); }
    bool TouchedAt(Vec2 point) const override { return area.Contains(point); }
    Rect worldBounds() const override { return area; }
    void Draw(Painter&) override {}
};

// Shows only its middle.
class Shown final : public Component, public DrawnThing {
 public:
    float half = 0.1f;
    Kind itsKind = Kind::Small;

    Kind kind() const override { return itsKind; }
    float DistanceTo(Vec2 point) const override {
        constexpr float near = 0.3f;
        const float distance = std::max(std::abs(point.x - object().worldPosition().x) - half, 0.f);
        return distance == 0 || (itsKind == Kind::Small && distance < near) ? distance : INFINITY;
    }
    const Collider* body() const override { return object().Get<Collider>(); }
};

// While one finger is down, all others touch what that one touches.
class OneFocus final : public InputModule {
    Hit Look(const PointerEvent& event) override {
        return focus_ && focus_ != &event ? focus_->hit : InputModule::Look(event);
    }
    void Press(PointerEvent& event) override {
        if (!focus_) focus_ = event;
        InputModule::Press(event);
    }
    void Release(PointerEvent& event) override {
        InputModule::Release(event);
        if (focus_ == &event) focus_ = nullptr;
    }

    Ref<PointerEvent> focus_;
};

COMPONENT(Shown, "PointerTest.Shown");
COMPONENT(Clickable, "PointerTest.Clickable");
COMPONENT(Pressable, "PointerTest.Pressable");
COMPONENT(Feeler, "PointerTest.Feeler");
COMPONENT(Carried, "PointerTest.Carried");
COMPONENT(Receiver, "PointerTest.Receiver");
COMPONENT(Newcomer, "PointerTest.Newcomer");
COMPONENT(Pane, "PointerTest.Pane");
COMPONENT(OneFocus, "PointerTest.OneFocus");

// A room that can be tapped and moved, and in it: a door to tap, a cup to carry, a bowl that takes things,
// and a bell to press.
class PointerTest : public testing::Test {
 protected:
    static constexpr Vec2 floor{0, -4}, door{-6, 0}, cup{-3, 0}, bowl{0, 0}, bell{3, 0};

    Camera* camera;
    EventSystem* system;
    SceneObject* room;

    PointerTest() {
        world::Reset();
        camera = SceneObject::Create("Camera")->Add<Camera>();
        system = SceneObject::Create("EventSystem")->Add<EventSystem>();
        room = Make("Room", {0, 0}, nullptr, {100, 100});
        room->Add<Clickable>();
        room->Add<Carried>();
        room->localPosition({0, 0, 1});
        Make("Door", door)->Add<Clickable>();
        SceneObject* carried = Make("Cup", cup);
        carried->Add<Pressable>();
        carried->Add<Carried>();
        Make("Bowl", bowl)->Add<Receiver>();
        SceneObject* pressed = Make("Bell", bell);
        pressed->Add<Feeler>();
        pressed->Add<Pressable>();
        pressed->Add<Clickable>();
    }

    ~PointerTest() override {
        world::Reset();
        for (const Finger& finger : Fingers::all()) Fingers::Release(finger.source);
        for (int frame = 0; frame < 3; frame++) Fingers::Latch();
        Diary::Read();
        Diary::onLine.clear();
    }

    SceneObject* Make(const std::string& name, Vec2 position, Vec2 size = {2, 2}) {
        return Make(name, position, room, size);
    }
    static SceneObject* Make(const std::string& name, Vec2 position, SceneObject* parent, Vec2 size) {
        SceneObject* object = SceneObject::Create(name, parent);
        object->localPosition(Vec3(position, parent ? -1 : 0));
        object->Add<BoxCollider>()->size(size);
        return object;
    }
    SceneObject* Find(const std::string& name) { return room->FindChild(name); }

    // Each is one frame, and answers what was written in it.
    std::string Press(Vec2 point, int finger = 0) {
        Fingers::Press({FingerSource::Script, finger}, camera->ToScreen(point));
        return Frame();
    }
    std::string Move(Vec2 point, int finger = 0) {
        Fingers::Move({FingerSource::Script, finger}, camera->ToScreen(point));
        return Frame();
    }
    std::string Release(int finger = 0) {
        Fingers::Release({FingerSource::Script, finger});
        return Frame();
    }
    static std::string Frame() {
        RunFrame();
        return Diary::Read();
    }
};

}  // namespace

TEST_F(PointerTest, EventsGoToTheNearestThatHandlesThem) {
    struct Case {
        const char* name;
        Vec2 from, to;
        const char *press, *move, *release;
    };
    constexpr Vec2 slip{0.07f, 0}, shove{0.09f, 0};  // 7 and 9 pixels
    const Case cases[] = {
        {"a tap on a button", bell, bell, "Bell:enter Bell:down Room:potential", "",
         "Bell:up Bell:click Bell:exit"},
        {"a tap on what handles only clicks", door, door, "Room:potential", "", "Door:click"},
        {"a tap on the room", floor, floor, "Room:potential", "", "Room:click"},
        {"a tap on a thing is none on the room", cup, cup, "Cup:down Cup:potential", "", "Cup:up"},
        {"a tap that slips a little", bell, bell + slip, "Bell:enter Bell:down Room:potential", "",
         "Bell:up Bell:click Bell:exit"},
        {"a drag away from a button moves the room", bell, bell + shove,
         "Bell:enter Bell:down Room:potential", "Room:begin Bell:up Room:drag", "Room:end Bell:exit"},
        {"what is pressed and dragged also gets the click, before the end", floor, floor + shove,
         "Room:potential", "Room:begin Room:drag", "Room:click while dragging Room:end"},
        {"a thing is carried into another", cup, bowl + Vec2(0, 0.5f), "Cup:down Cup:potential",
         "Cup:begin Cup:drag", "Cup:up Bowl:drop Cup:end"},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        EXPECT_EQ(Press(each.from), each.press);
        EXPECT_EQ(Frame(), "") << "a finger that rests";
        EXPECT_EQ(Move(each.to), each.move);
        EXPECT_EQ(Release(), each.release);
    }

    Press(bell);
    EXPECT_EQ(Move(bell + Vec2(0.99f, 0)), "Room:begin Bell:up Room:drag");
    EXPECT_EQ(Move(door), "Bell:exit Room:drag");
    EXPECT_EQ(Release(), "Room:end") << "the door was not pressed";

    Wheel::Turn({0, 1}, camera->ToScreen(bowl));
    EXPECT_EQ(Frame(), "Bowl:scroll");
    EXPECT_EQ(Frame(), "");
}

TEST_F(PointerTest, NothingIsTouchedBeforeItsFirstFrame) {
    Make("Guest", {6, 3})->Add<Newcomer>();
    EXPECT_EQ(Press({6, 3}), "Guest:first Guest:down Room:potential");
}

TEST_F(PointerTest, EachFingerHasItsOwnRecord) {
    SceneObject* spoon = Make("Spoon", {-3, 3});
    spoon->Add<Carried>();
    EXPECT_EQ(Press(cup), "Cup:down Cup:potential");
    EXPECT_EQ(Press({-3, 3}, 1), "Spoon:potential1");
    Fingers::Move({FingerSource::Script, 0}, camera->ToScreen({-2, 0}));
    EXPECT_EQ(Move({-3, 4}, 1), "Cup:begin Cup:drag Spoon:begin1 Spoon:drag1");

    const Ref<PointerEvent> event = Find("Cup")->Get<Carried>()->events[0];
    EXPECT_EQ(event, Find("Cup")->Get<Pressable>()->events[0]) << "the same from the press on";
    EXPECT_NE(event, spoon->Get<Carried>()->events[1]);
    EXPECT_EQ(event->movement, Vec2(100, 0));

    EXPECT_EQ(Release(0), "Cup:up Cup:end");
    EXPECT_EQ(Move({-3, 5}, 1), "Spoon:drag1");
    EXPECT_EQ(Release(1), "Spoon:end1");
    EXPECT_TRUE(event->released && event->position == camera->ToScreen({-2, 0})) << "it can still be read";
}

TEST_F(PointerTest, WhatIsGoneOrSwitchedOffHearsNothingMore) {
    const auto drag = [&] {
        Press(cup);
        return Move({-3, 3});
    };
    EXPECT_EQ(drag(), "Cup:begin Cup:drag");
    Find("Cup")->Get<Carried>()->enabled(false);
    EXPECT_EQ(Move({-3, 4}) + Release(), "Cup:up");
    EXPECT_EQ(drag(), "Room:begin Cup:up Room:drag") << "the next one above takes its place";
    Release();
    Find("Cup")->Get<Carried>()->enabled(true);

    EXPECT_EQ(drag(), "Cup:begin Cup:drag");
    Find("Cup")->active(false);
    EXPECT_EQ(Move({-3, 4}) + Release(), "");
    Find("Cup")->active(true);

    EXPECT_EQ(drag(), "Cup:begin Cup:drag");
    Diary::onLine["Cup:up"] = [&] { Destroy(Find("Cup")); };
    EXPECT_EQ(Release(), "Cup:up") << "no end of the drag";

    SceneObject* spoon = Make("Spoon", {-3, 3});
    spoon->Add<Carried>();
    Press({-3, 3});
    Move(bowl);
    Destroy(spoon);
    EXPECT_EQ(Frame() + Release(), "") << "nothing is left to be dropped";

    Press(bell);
    Diary::onLine["Bell:up"] = [&] { Destroy(Find("Bell")); };
    EXPECT_EQ(Release(), "Bell:up") << "and no click";
}

TEST_F(PointerTest, AHandlerThatThrowsEndsOnlyItself) {
    Find("Bell")->Add<Pressable>();
    Diary::onLine["Bell:down"] = [] { throw std::runtime_error("the bell is cracked"); };
    EXPECT_EQ(Press(bell), "Bell:enter Bell:down Bell:down Room:potential");
    EXPECT_TRUE(WasLogged("the bell is cracked"));
}

TEST_F(PointerTest, TheEventSystemCanBeOffOrMissing) {
    Press(bell);
    Press(cup, 1);
    Move({-3, 3}, 1);
    system->enabled(false);
    EXPECT_EQ(Diary::Read(), "Bell:exit Bell:up Cup:up1 Cup:end1") << "no click, and no drop";
    EXPECT_EQ(Release(1) + Press(door, 1), "");

    system->enabled(true);
    EXPECT_EQ(Move(door) + Release() + Release(1), "") << "these came down while nobody listened";
    EXPECT_EQ(Press(door) + Release(), "Room:potentialDoor:click");

    Diary::onLine["Bell:down"] = [&] { system->enabled(false); };
    EXPECT_EQ(Press(bell), "Bell:enter Bell:down Bell:exit Bell:up") << "within a handler";
    Release();
    system->enabled(true);
    Diary::onLine.clear();
    Diary::onLine["Bell:up"] = [&] { Destroy(&system->object()); };
    Press(bell);
    EXPECT_EQ(Release(), "Bell:up Bell:click Bell:exit") << "the frame is finished";
    EXPECT_EQ(Press(bell) + Release(), "");
    EXPECT_FALSE(EventSystem::PointerOverUi(0));
}

TEST_F(PointerTest, AnotherInputModuleCanTakeOver) {
    Destroy(&system->object());
    SceneObject* other = SceneObject::Create("EventSystem");
    other->Add<OneFocus>();
    other->Add<EventSystem>();
    Frame();
    Press(bell);
    EXPECT_EQ(Press(door, 1), "Bell:enter1 Bell:down1 Room:potential1");
    EXPECT_EQ(Release(1), "Bell:up1 Bell:click1 Bell:exit1");
    Release();
    EXPECT_EQ(Press(door, 1) + Release(1), "Room:potentialDoor:click");

    other->Get<OneFocus>()->enabled(false);
    other->Add<InputModule>();
    Press(bell);
    EXPECT_EQ(Press(door, 1), "Room:potential1") << "the first that is on counts";
}

TEST_F(PointerTest, AFingerTakesWhatItSees) {
    using Kind = DrawnThing::Kind;
    const auto make = [&](const char* name, float x, float half, Kind kind) {
        auto* shown = Make(name, {x, 3})->Add<Shown>();
        shown->half = half;
        shown->itsKind = kind;
    };
    // The later ones lie before the others, and each is felt one unit to both sides.
    make("Bed", 4, 1, Kind::Background);
    make("Girl", 5, 0.5f, Kind::Large);
    make("Cat", 6, 0.5f, Kind::Large);
    make("RedLipstick", 6.3f, 0.1f, Kind::Small);
    make("PinkLipstick", 6.8f, 0.1f, Kind::Small);
    const struct {
        float x;
        const char *taken, *why;
    } touches[] = {{5.4f, "Girl", "behind the cat's empty corner"},
                   {5.8f, "Cat", "the lipstick is too far away"},
                   {6.1f, "RedLipstick", "it is easily missed"},
                   {6.35f, "RedLipstick", "it shows there"},
                   {6.52f, "RedLipstick", "the nearer one"},
                   {6.6f, "PinkLipstick", "the nearer one"},
                   {4.3f, "Girl", "before furniture, she is felt beside what she shows, too"},
                   {3.5f, "Bed", "nobody else is there"}};
    Frame();
    for (const auto& [x, taken, why] : touches)
        EXPECT_EQ(HitTest(camera->ToScreen({x, 3})).object->name(), taken) << x << ": " << why;
}

TEST_F(PointerTest, TheTopmostThingIsTouched) {
    Screen::Open(ScreenKind::Offscreen, 192, 108, "");
    const Vec2 place{6, 3};
    const auto touched = [&] {
        Frame();
        return HitTest(camera->ToScreen(place)).object->name();
    };
    EXPECT_EQ(touched(), "Room");

    SceneObject* far = Make("Far", place);
    SceneObject* near = Make("Near", place);
    near->localPosition(Vec3(place, -2));
    EXPECT_EQ(touched(), "Near");
    far->Add<Pane>()->sortingLayer("Foreground");
    EXPECT_EQ(touched(), "Far") << "a higher sorting layer";
    near->Add<Pane>()->sortingLayer("Foreground");
    EXPECT_EQ(touched(), "Near");

    far->localPosition(Vec3(place, -2));
    far->Get<Pane>()->order(1);
    EXPECT_EQ(touched(), "Far") << "drawn last";
    SceneObject* whole = Make("Whole", place);
    whole->localPosition(Vec3(place, -2));
    auto* part = SceneObject::Create("Part", whole)->Add<Pane>();
    part->sortingLayer("Foreground");
    part->order(2);
    EXPECT_EQ(touched(), "Whole") << "its picture may lie below it";
    whole->active(false);

    SceneObject* nest = Make("Nest", place);
    nest->Add<SortingGroup>()->sortingLayer("Foreground");
    SceneObject* egg = SceneObject::Create("Egg", nest);
    egg->localPosition(Vec3(0, 0, -5));
    egg->Add<BoxCollider>();
    EXPECT_EQ(touched(), "Far") << "what stands before the nest hides its eggs, too";
    nest->Get<SortingGroup>()->order(2);
    EXPECT_EQ(touched(), "Egg");
    egg->Add<SortingGroup>();
    egg->Add<DrawnBehind>();
    EXPECT_EQ(touched(), "Nest");
    nest->active(false);

    auto* elsewhere = SceneObject::Create("Elsewhere")->Add<Camera>();
    elsewhere->depth = 1;
    elsewhere->target = RenderTexture::Create(10, 10);
    elsewhere->object().localPosition(bowl);
    EXPECT_EQ(touched(), "Far") << "not what a camera draws elsewhere";
    far->layer(static_cast<int>(Layer::IgnoreRaycast));
    EXPECT_EQ(touched(), "Near");
    camera->touchLayers = 0;
    EXPECT_EQ(HitTest(camera->ToScreen(place)).object, nullptr);
    camera->touchLayers = 1;

    auto* sign = SceneObject::Create("Sign")->Add<Pane>();
    sign->shownBy = camera;
    sign->area = {{5, 2}, {7, 4}};
    sign->sortingLayer("Foreground");
    EXPECT_EQ(touched(), "Near") << "the interface within a camera counts like all else";
    sign->object().localPosition({0, 0, -3});
    EXPECT_EQ(touched(), "Sign");
    auto* curtain = SceneObject::Create("Curtain")->Add<Pane>();
    curtain->color.a = 0;
    curtain->area = {{0, 0}, {192, 108}};
    EXPECT_EQ(touched(), "Curtain") << "over all cameras, though it can't be seen";

    Press(place);
    EXPECT_TRUE(EventSystem::PointerOverUi(0));
    curtain->enabled(false);
    sign->enabled(false);
    Frame();
    EXPECT_FALSE(EventSystem::PointerOverUi(0));
    Screen::Close();
}
