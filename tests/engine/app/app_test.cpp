#include "engine/app/app.h"

#include <csignal>

#include <SDL2/SDL.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/files.h"
#include "engine/input/fingers.h"
#include "engine/input/keys.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/storage/preferences.h"
#include "tests/engine/temporary_folder.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Writes down what the program tells it, and keeps something at the last moment.
class Witness : public Component {
 public:
    inline static std::vector<std::string> heard;
    inline static std::function<void()> onFrame = [] {};

    void OnFrame() override { onFrame(); }
    void OnFocus(bool focused) override { heard.push_back(focused ? "focus" : "no focus"); }
    void OnPause(bool paused) override { heard.push_back(paused ? "pause" : "no pause"); }
    void OnQuit() override { Preferences::Set("last words", "good night"); }
};
COMPONENT(Witness, "Test.Witness");

class AppTest : public testing::Test {
 protected:
    AppTest() {
        Options options;
        options.screen = ScreenKind::Offscreen;
        options.width = 200;
        options.height = 100;
        options.data = place.path / "data";
        options.package = place.path;
        EXPECT_TRUE(App::Open("test", options));
        Scenes::CreateEmpty("test");
        SceneObject::Create("Witness")->Add<Witness>();
        Witness::heard.clear();
    }
    ~AppTest() override { world::Reset(); }

    static void Tell(SDL_Event event) { SDL_PushEvent(&event); }
    static void TellWindow(SDL_WindowEventID what) {
        SDL_Event event{.window = {.type = SDL_WINDOWEVENT}};
        event.window.event = static_cast<Uint8>(what);
        Tell(event);
    }
    std::string Kept() const { return ReadFile(place.path / "data/preferences.json").value_or(""); }

    TemporaryFolder place;
};

class Ending : public AppTest, public testing::WithParamInterface<int> {};

}  // namespace

TEST_P(Ending, TellsAllAndSaves) {
    Witness::onFrame = [] {
        if (GetParam() == SDL_QUIT) {
            Tell({.type = SDL_QUIT});
        } else {
            raise(GetParam());
        }
    };
    EXPECT_EQ(App::Run(), 0);
    EXPECT_THAT(Kept(), HasSubstr("good night"));
}
INSTANTIATE_TEST_SUITE_P(App, Ending, testing::Values(SIGTERM, SIGHUP, SIGINT, SDL_QUIT));

TEST_F(AppTest, HearsOfFocusAndBackground) {
    int frames = 0;
    Witness::onFrame = [&] { frames++; };
    TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
    App::Frame();
    EXPECT_EQ(frames, 1);

    Preferences::Set("stars", 3);
    TellWindow(SDL_WINDOWEVENT_MINIMIZED);
    App::Frame();
    EXPECT_THAT(Kept(), HasSubstr("stars"));
    const int before = frames;
    App::Frame();
    EXPECT_EQ(frames, before + 1) << "the game stands still in the background";

    TellWindow(SDL_WINDOWEVENT_RESTORED);
    TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
    App::Frame();
    EXPECT_THAT(Witness::heard, ElementsAre("no focus", "pause", "no pause", "focus"));
    Witness::onFrame = [] {};
}

TEST_F(AppTest, TakesMouseTouchesAndKeys) {
    const Uint32 window = 1;
    SDL_Event press{.button = {.type = SDL_MOUSEBUTTONDOWN, .windowID = window}};
    press.button.button = SDL_BUTTON_LEFT;
    press.button.state = SDL_PRESSED;
    press.button.x = 20;
    press.button.y = 10;
    SDL_SetModState(KMOD_LCTRL);
    Tell(press);
    SDL_Event touch{.tfinger = {.type = SDL_FINGERDOWN, .fingerId = 99, .x = 0.25f, .y = 0.25f}};
    Tell(touch);
    SDL_Event key{.key = {.type = SDL_KEYDOWN}};
    key.key.keysym.sym = SDLK_ESCAPE;
    Tell(key);
    App::Frame();

    ASSERT_EQ(Fingers::all().size(), 3u);
    EXPECT_EQ(Fingers::Find(0)->position, Vec2(20.5f, 89.5f));
    EXPECT_EQ(Fingers::Find(1)->position, Vec2(179.5f, 10.5f)) << "the control key mirrors the mouse";
    EXPECT_EQ(Fingers::Find(2)->position, Vec2(50, 75));
    EXPECT_TRUE(Keys::Pressed("escape"));

    SDL_SetModState(KMOD_NONE);
    press.button.type = SDL_MOUSEBUTTONUP;
    press.button.state = SDL_RELEASED;
    Tell(press);
    touch.tfinger.type = SDL_FINGERUP;
    Tell(touch);
    App::Frame();
    for (const Finger& finger : Fingers::all()) EXPECT_TRUE(finger.up);
}
