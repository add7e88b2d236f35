/*
 * Drives buttons, toggles, sliders and input fields with a simulated finger, with keys and with a
 * script, and checks what they report and how they look. Listeners add words to one string, so a
 * single comparison covers both the number of calls and their order. Taking the string with
 * std::exchange empties it for the next step.
 */
#include "engine/ui/button.h"

#include "engine/app/script.h"
#include "engine/input/keys.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/input_field.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "tests/engine/temporary_folder.h"
#include "tests/engine/ui/page.h"

using namespace engine;

namespace {

class ControlsTest : public Page {
 protected:
    // A control with a white picture.
    template <class T>
    T* LayControl(const std::string& name, Rect place) {
        // The control joins the object that already carries the picture, and it is the control
        // that is returned, not the picture.
        return Lay(name, place, canvas->object())->object().template Add<T>();
    }

    std::string heard;
};

}  // namespace

TEST_F(ControlsTest, ButtonsAnswerTapsAndLookPressed) {
    auto* button = LayControl<Button>("Play", {{0, 0}, {100, 50}});
    button->onClick.Add([&] { heard += "click "; });
    RunFrame();
    Press({50, 25});
    // The pressed look darkens white to 0.8 of itself: 255 * 0.8 is 204.
    EXPECT_EQ(PixelAt(50, 25), Color32(204, 204, 204, 255));
    Release();
    EXPECT_EQ(PixelAt(50, 25), white);
    EXPECT_EQ(heard, "click ");

    Press({50, 25});
    // The button ends at a height of 50, so the finger is lifted outside it and no click may
    // follow.
    Move({50, 75});
    Release();
    EXPECT_EQ(heard, "click ") << "the finger left it";

    canvas->object().Add<CanvasGroup>()->interactable = false;
    Press({50, 25});
    EXPECT_EQ(PixelAt(50, 25), white);
    Release();
    EXPECT_EQ(heard, "click ") << "its group does not answer";
}

TEST_F(ControlsTest, ScriptsFindThemOnEveryCanvas) {
    auto* button = LayControl<Button>("Play", {{120, 60}, {140, 80}});
    button->onClick.Add([&] { heard += "click "; });
    const TemporaryFolder folder;
    // The script taps the button by its object's name, so the name here and the one given to
    // LayControl must agree.
    folder.Put("play.txt", "tap Play");
    const Script script(folder.path / "play.txt");
    camera->object().localPosition({5, 5, 0});
    // One tap in each mode must land on the button, although the camera stands away from the
    // origin.
    for (const CanvasMode mode : {CanvasMode::Overlay, CanvasMode::Camera}) {
        canvas->mode(mode);
        RunFrame();
        script.Play();
    }
    EXPECT_EQ(heard, "click click ");
}

TEST_F(ControlsTest, TogglesTellOnlyChanges) {
    auto* toggle = LayControl<Toggle>("Music", {{0, 0}, {100, 50}});
    Image* mark = Lay("Mark", {{0, 0}, {10, 10}}, toggle->object(), {1, 0, 0, 1});
    toggle->mark = mark->object();
    toggle->onChange.Add([&](bool on) { heard += on ? "on " : "off "; });
    EXPECT_EQ(PixelAt(5, 5), white);
    toggle->on(true);
    // The second call changes nothing, so it must not be heard.
    toggle->on(true);
    EXPECT_EQ(PixelAt(5, 5), red);
    Tap({50, 25});
    EXPECT_EQ(PixelAt(5, 5), white);
    Tap({50, 25});
    EXPECT_EQ(heard, "on off on ");
}

TEST_F(ControlsTest, OneToggleOfAGroupIsOn) {
    auto* group = canvas->object().Add<ToggleGroup>();
    Toggle* pens[3];
    for (int i = 0; i < 3; i++) {
        pens[i] = LayControl<Toggle>("Pen", {{i * 50, 0}, {i * 50 + 40, 40}});
        // The index is captured by value, since the loop variable is gone when the listener runs.
        pens[i]->onChange.Add([&, i](bool on) { heard += std::to_string(i) + (on ? "on " : "off "); });
    }
    pens[0]->group(group);
    pens[0]->on(true);
    // The second pen is not in the group yet, so both may be on. When it joins while on, the first
    // one has to go off.
    pens[1]->on(true);
    EXPECT_EQ(std::exchange(heard, ""), "0on 1on ");
    pens[1]->group(group);
    pens[2]->group(group);
    EXPECT_EQ(std::exchange(heard, ""), "0off ");
    RunFrame();
    Tap({120, 20});
    // The old pen reports before the new one.
    EXPECT_EQ(std::exchange(heard, ""), "1off 2on ");
    Tap({120, 20});
    EXPECT_EQ(heard, "") << "a tap does not leave the group without one";
}

TEST_F(ControlsTest, SlidersFollowTheFinger) {
    auto* slider = LayControl<Slider>("Size", {{20, 0}, {120, 20}});
    Image* fill = Lay("Fill", {{0, 0}, {0, 20}}, slider->object(), {0, 1, 0, 1});
    fill->touchable = false;
    slider->fill = fill->rect();
    slider->handle = Lay("Handle", {{-5, 0}, {5, 20}}, slider->object(), {1, 0, 0, 1})->rect();
    EXPECT_EQ(PixelAt(20, 10), red);
    // Set before the listener is added, so this value is not among those heard.
    slider->value(0.5f);
    slider->onChange.Add([&](float value) { heard += std::to_string(std::lround(value * 100)) + " "; });
    EXPECT_EQ(PixelAt(30, 10), green);
    EXPECT_EQ(PixelAt(70, 10), red);
    EXPECT_EQ(PixelAt(90, 10), white);

    // The slider spans 20 to 120, so 40 gives (40 - 20) / 100, or 0.2. Moving up changes nothing,
    // and 300 is held at 1.
    Press({40, 10});
    Move({60, 10});
    Move({60, 90});
    Move({300, 10});
    Release();
    // The value is 1 already and stays silent; -1 is held at 0 and is heard.
    slider->value(1);
    slider->value(-1);
    EXPECT_EQ(heard, "20 40 100 0 ");
    EXPECT_EQ(PixelAt(20, 10), red);
}

TEST_F(ControlsTest, InputFieldsTakeWhatIsWrittenOnceTheyAreSelected) {
    auto lay = [this](const std::string& name, float left) {
        auto* field = LayControl<InputField>(name, {{left, 0}, {left + 80, 50}});
        SceneObject::Create("Text", &field->object())->Add<Text>();
        // The name is captured by value because the listener outlives this call.
        field->onSelect.Add([this, name] { heard += name + " "; });
        return field;
    };
    auto* first = lay("First", 0);
    auto* second = lay("Second", 100);
    const auto write = [](const char* letters) {
        Keys::Type(letters);
        RunFrame();
    };
    const auto erase = [] {
        Keys::Press("backspace");
        Keys::Release("backspace");
        RunFrame();
        RunFrame();
    };
    // No field is selected yet, so these letters go nowhere.
    write("lost");
    Tap({40, 25});
    Tap({40, 25});
    write("Kite 风筝");
    // Backspace takes one whole character, not one byte: the last one here is three bytes long in
    // UTF-8.
    erase();
    Tap({140, 25});
    // The second field is still empty, and erasing there must do no harm to either text.
    erase();
    write("!");
    EXPECT_EQ(first->text(), "Kite 风");
    EXPECT_EQ(second->text(), "!");
    EXPECT_EQ(heard, "First Second ") << "a second tap changes nothing";
}
