#include "game/frame/buttons/clickable.h"

#include <string>

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/drawing/camera.h"
#include "engine/geometry/collider.h"
#include "engine/input/fingers.h"
#include "engine/pointer/event_system.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/ui/toggle.h"
#include "game/frame/buttons/adaptable_event.h"
#include "game/frame/buttons/button_base.h"
#include "game/frame/views/control_manager.h"

using namespace engine;
using game::ButtonBase;
using game::Clickable;
using game::Framework::ControlObject;
using game::Framework::GetEvent;
using game::Framework::InteractionType;

namespace {

// Two buttons that write down their clicks. A frame takes a hundredth of a second.
class ClickableTest : public testing::Test {
 protected:
    ClickableTest() {
        world::Reset();
        Clock::Step(0.01);
        SceneObject* eye = SceneObject::Create("Camera");
        eye->tag = "MainCamera";
        camera = eye->Add<Camera>();
        a = MakeButton("A", {0, 0});
        b = MakeButton("B", {3, 0});
    }
    ~ClickableTest() override {
        Clock::Step(0);
        world::Reset();
    }

    SceneObject* MakeButton(const std::string& name, Vec2 place) {
        SceneObject* button = SceneObject::Create(name);
        button->localPosition(place);
        button->Add<BoxCollider>();
        button->Add<Clickable>();
        GetEvent(*button, InteractionType::OnClick).call([this, name] { told += name; });
        return button;
    }
    void Press(Vec2 place) {
        Fingers::Press({FingerSource::Script, 0}, camera->ToScreen(place));
        RunFrame();
    }
    static void Release() {
        Fingers::Release({FingerSource::Script, 0});
        RunFrame();
    }
    void Tap(Vec2 place) {
        Press(place);
        Release();
    }
    static void Frames(int count) {
        while (count-- > 0) RunFrame();
    }

    Camera* camera;
    SceneObject *a, *b;
    std::string told;
};

}  // namespace

TEST_F(ClickableTest, ItGivesWayAndClicksWhenItIsBack) {
    Press({0, 0});
    Frames(12);
    EXPECT_EQ(a->localScale(), Vec2(0.8f));
    Release();
    Frames(5);
    EXPECT_EQ(told, "");
    Frames(10);
    EXPECT_EQ(told, "A");
    EXPECT_EQ(a->localScale(), Vec2(1));

    Press({0, 0});
    Fingers::Move({FingerSource::Script, 0}, camera->ToScreen({0, 2}));
    RunFrame();
    Release();
    Frames(20);
    EXPECT_EQ(told, "A") << "a finger that moves away clicks nothing";
    EXPECT_EQ(a->localScale(), Vec2(1));
}

TEST_F(ClickableTest, ThereIsOneClickAtATimeWhateverEndsIt) {
    Tap({0, 0});
    Frames(3);
    EXPECT_FALSE(Clickable::CanClick());
    Tap({3, 0});
    Frames(20);
    EXPECT_EQ(told, "A");

    Tap({0, 0});
    KillAllTweens();  // as a change of pages does
    Frames(20);
    EXPECT_EQ(told, "A");
    Tap({3, 0});
    Frames(20);
    EXPECT_EQ(told, "AB");

    Tap({0, 0});
    Destroy(a);
    Frames(2);
    Tap({3, 0});
    Frames(20);
    EXPECT_EQ(told, "ABB");
}

TEST_F(ClickableTest, PressesThatAreBrokenOffOrLockedOutClickNothing) {
    Press({0, 0});
    Scenes::FindFirst<EventSystem>()->enabled(false);
    Scenes::FindFirst<EventSystem>()->enabled(true);
    Release();
    Frames(20);
    EXPECT_EQ(a->localScale(), Vec2(1));

    Press({0, 0});
    const auto control = ControlObject::Create();
    control->isLocked(true);
    control->isLocked(false);
    Release();
    Frames(20);
    EXPECT_EQ(told, "");
    EXPECT_EQ(a->localScale(), Vec2(1));
    Tap({0, 0});
    Frames(20);
    EXPECT_EQ(told, "A");
}

TEST_F(ClickableTest, HandlersMayReplaceThemselves) {
    auto& button = *SceneObject::Create("Pen")->Add<ButtonBase>();
    button.InitListeners(
        [this, &button, name = std::string("a name that lies in memory of its own")](SceneObject&, bool) {
            button.ClearListeners();
            told += name;
        },
        nullptr, ButtonBase::BUTTON, "");
    button.Invoke();
    EXPECT_EQ(told, "a name that lies in memory of its own");
}

TEST_F(ClickableTest, WobblingButtonsAnswerAgainWhenTheyAreStill) {
    struct Case {
        ButtonBase::EventTypes type;
        ButtonBase::EffectTypes effect;
        int frames;
    };
    for (const auto& [type, effect, frames] :
         {Case{ButtonBase::BUTTON, ButtonBase::SCALE, 57}, Case{ButtonBase::TOGGLE, ButtonBase::JELLY, 23},
          Case{ButtonBase::BUTTON, ButtonBase::NONE, 30}}) {
        SceneObject* object = SceneObject::Create("Pen");
        object->localScale({2, -1});
        auto& button = *object->Add<ButtonBase>();
        told.clear();
        button.InitListeners([this](SceneObject&, bool isOn) { told += isOn ? "on " : "tap "; },
                             [this](SceneObject&) { told += "still "; }, type, "");
        button.effectType = effect;
        const std::string tap = type == ButtonBase::TOGGLE ? "on " : "tap ";

        button.Invoke();
        Frames(frames - 5);
        button.BtnClick();
        EXPECT_EQ(told, tap);
        Frames(10);
        EXPECT_EQ(told, tap + "still ");
        EXPECT_EQ(object->localScale(), Vec2(2, -1));
        if (type == ButtonBase::TOGGLE) {
            object->Get<Toggle>()->on(false);
            EXPECT_EQ(told, tap + "still ");
        }
    }
}

TEST_F(ClickableTest, TogglesTellEachTimeTheyAreSwitchedOn) {
    auto& button = *SceneObject::Create("Pen")->Add<ButtonBase>();
    button.InitListeners([this](SceneObject&, bool) { told += "on "; }, nullptr, ButtonBase::TOGGLE, "");
    button.Invoke();
    Frames(5);
    button.object().Get<Toggle>()->on(false);
    button.Invoke();
    EXPECT_EQ(told, "on on ");
}
