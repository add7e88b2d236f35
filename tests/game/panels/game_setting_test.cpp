#include "game/panels/game_setting.h"

#include <cstdlib>
#include <string>
#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/audio/listener.h"
#include "engine/base/clock.h"
#include "engine/drawing/camera.h"
#include "engine/input/fingers.h"
#include "engine/pointer/event_system.h"
#include "engine/scene/scenes.h"
#include "engine/scene/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "tests/game/bridge/scripted_host.h"

using namespace engine;
using game::GameSettingConfig;
using game::GameSettingManager;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The game's own popup, open. A frame takes a twentieth of a second.
class GameSettingTest : public testing::Test {
 protected:
    GameSettingTest() {
        world::Reset();
        Resources::Open(std::getenv("KITE_PACKAGE_DIR"));
        Clock::Step(0.05);
        SceneObject* eye = SceneObject::Create("Camera");
        eye->tag = "MainCamera";
        eye->Add<Camera>();
        SceneObject::Create("EventSystem")->Add<EventSystem>();
        // Nothing that lies on it would feel a finger.
        SceneObject::Create("Curtain")->Add<Canvas>()->touchable = false;
        SceneObject::Create("PopupUI")->Add<Canvas>();

        config = Resources::Load<GameSettingConfig>("GameSettingConfig");
        config->privacyUrl = "Parents/Privacy_en";
        config->contactUrl = "|Kite";
        Show();
        host.TakeRequests();
    }
    ~GameSettingTest() override {
        Clock::Step(0);
        Listener::volume = 1;
        world::Reset();
    }

    void Show() {
        popup = GameSettingManager::Show(config);
        popup->OnClosed.Add([this] { closed++; });
        Frames(15);
    }
    static void Frames(int count) {
        while (count-- > 0) RunFrame();
    }
    void Tap(const char* button) {
        const Canvas* canvas = popup->object().GetAbove<Canvas>();
        const Vec2 place = popup->container->FindChild(button)->worldPosition();
        Fingers::Press({FingerSource::Script, 0}, canvas->ToScreen(place));
        RunFrame();
        Fingers::Release({FingerSource::Script, 0});
        Frames(6);
    }

    ScriptedHost host;
    Ref<GameSettingConfig> config;
    Ref<game::GameSettingScript> popup;
    int closed = 0;
};

}  // namespace

TEST_F(GameSettingTest, TheSoundIsSwitchedOffAndOn) {
    const Image* icon = popup->container->FindPath("music/Icon")->Get<Image>();
    EXPECT_EQ(icon->sprite, config->musicOn);
    Tap("music");
    EXPECT_EQ(Listener::volume, 0);
    EXPECT_EQ(icon->sprite, config->musicOff);
    Tap("music");
    EXPECT_EQ(Listener::volume, 1);
    EXPECT_EQ(icon->sprite, config->musicOn);

    bool isOff = false;
    popup->getMusicState = [&] { return isOff; };
    popup->onClickedBtn.Add([&](const std::string& name) { isOff = name == "music"; });
    Tap("music");
    EXPECT_EQ(Listener::volume, 1) << "the game has its own switch";
    EXPECT_EQ(icon->sprite, config->musicOff);
}

TEST_F(GameSettingTest, ButtonsLeadToTheirPages) {
    Tap("privacy");
    Tap("contactus");
    EXPECT_THAT(host.TakeRequests(), ElementsAre("1 Parents/Privacy_en|||1", "2 |Kite"));
    EXPECT_EQ(closed, 0);
}

TEST_F(GameSettingTest, ItClosesOnce) {
    Tap("closeBtn");
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(popup);

    Show();
    popup->Close(0.2f);
    popup->Close(0.2f);
    Frames(10);
    EXPECT_EQ(closed, 2);
}
