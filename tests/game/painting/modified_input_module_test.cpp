#include "game/painting/modified_input_module.h"

#include <string>

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/drawing/camera.h"
#include "engine/input/fingers.h"
#include "engine/input/keys.h"
#include "engine/pointer/event_system.h"
#include "engine/pointer/handlers.h"
#include "engine/scene/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace game {
namespace {

// Writes down what it hears.
class Listener final : public Component, public HandlesDown, public HandlesKeys {
 public:
    std::string heard;

    void OnPointerDown(PointerEvent&) override { heard += "down "; }
    void OnSelect() override { heard += "select "; }
    void OnDeselect() override { heard += "deselect "; }
    bool OnMove(Vec2 direction) override {
        heard += direction.x > 0 ? "right " : "other ";
        return true;
    }
    void OnSubmit() override { heard += "submit "; }
};
COMPONENT(Listener, "ModifiedInputModuleTest.Listener");

class ModifiedInputModuleTest : public testing::Test {
 protected:
    ModifiedInputModuleTest() {
        world::Reset();
        Clock::Step(0.05);
        SceneObject* eye = SceneObject::Create("Camera");
        eye->tag = "MainCamera";
        eye->Add<Camera>();
        SceneObject* events = SceneObject::Create("EventSystem");
        module = events->Add<ModifiedInputModule>();
        events->Add<EventSystem>();
        canvas = SceneObject::Create("Canvas")->Add<Canvas>();
        canvas->mode(CanvasMode::Camera);
        left = MakeAt(-300);
        right = MakeAt(300);
        RunFrame();
    }
    ~ModifiedInputModuleTest() override {
        Clock::Step(0);
        world::Reset();
    }

    Listener* MakeAt(float x) const {
        SceneObject* object = SceneObject::Create("Listener", &canvas->object());
        object->Add<Image>();
        UiRect::Of(*object).position({x, 0});
        return object->Add<Listener>();
    }
    static void Press(int finger, Vec2 at) {
        Fingers::Press({FingerSource::Script, finger}, Camera::Main()->ToScreen(at));
        RunFrame();
    }
    static void Press(int finger, const Listener& on) { Press(finger, Vec2(on.object().worldPosition())); }
    static void Release(int finger) {
        Fingers::Release({FingerSource::Script, finger});
        RunFrame();
    }

    ModifiedInputModule* module;
    Canvas* canvas;
    Listener *left, *right;
};

}  // namespace

TEST_F(ModifiedInputModuleTest, OtherFingersFollowTheFirstOnAButton) {
    Press(0, *left);
    Press(1, *right);
    EXPECT_EQ(left->heard, "down down ");
    Release(0);
    Release(1);
    Press(0, *right);
    EXPECT_EQ(right->heard, "down ");
    Release(0);
}

TEST_F(ModifiedInputModuleTest, AFingerBesideAllButtonsIsFreeAndHoldsNobodyUp) {
    const Vec2 paper{0, 2};
    Press(0, paper);
    Press(1, *right);
    EXPECT_EQ(right->heard, "down ");
    Press(2, paper);
    EXPECT_FALSE(EventSystem::PointerOverUi(2));
    EXPECT_EQ(right->heard, "down ");
    for (const int finger : {0, 1, 2}) Release(finger);
}

TEST_F(ModifiedInputModuleTest, KeysSpeakToWhatIsSelected) {
    module->Select(left->object());
    Keys::Press("return");
    RunFrame();
    Keys::Release("return");
    // A held arrow waits after its first step, and then goes on ten times a second.
    Keys::Press("right");
    for (int frame = 0; frame < 14; frame++) RunFrame();
    Keys::Release("right");
    RunFrame();
    Press(0, *right);
    Release(0);
    EXPECT_EQ(left->heard, "select submit right right right deselect ");
}

}  // namespace game
