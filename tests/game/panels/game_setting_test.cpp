#include "game/panels/game_setting.h"

#include <string>
#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/audio/listener.h"
#include "engine/ui/image.h"
#include "tests/game/bridge/scripted_host.h"
#include "tests/game/popup_page.h"

using namespace engine;
using game::GameSettingConfig;
using game::GameSettingManager;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The game's own popup, open.
class GameSettingTest : public PopupPage {
 protected:
    GameSettingTest() {
        config = Resources::Load<GameSettingConfig>("GameSettingConfig");
        config->privacyUrl = "Parents/Privacy_en";
        config->contactUrl = "|Kite";
        Show();
        host.TakeRequests();
    }
    ~GameSettingTest() override { Listener::volume = 1; }

    void Show() {
        popup = GameSettingManager::Show(config);
        popup->OnClosed.Add([this] { closed++; });
        Wait(0.75);
    }
    void Tap(const char* button) {
        PopupPage::Tap(popup->container->FindChild(button));
        Wait(0.3);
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
}

TEST_F(GameSettingTest, AGameMayHaveItsOwnSwitch) {
    const Ref<game::CommonGameSettingScript> common = popup->object().Add<game::CommonGameSettingScript>();
    common->container = popup->container;
    common->maskLayer = popup->maskLayer;
    Destroy(popup);
    RunFrame();
    bool isOff = false;
    common->getMusicState = [&] { return isOff; };
    common->onClickedBtn.Add([&](const std::string& name) { isOff = name == "music"; });
    common->Show(config, nullptr);
    Wait(config->openPanelTime + 0.2);
    const Image* icon = common->container->FindPath("music/Icon")->Get<Image>();
    EXPECT_EQ(icon->sprite, config->musicOn);
    PopupPage::Tap(common->container->FindChild("music"));
    Wait(0.3);
    EXPECT_EQ(icon->sprite, config->musicOff);
    EXPECT_EQ(Listener::volume, 1);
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
    Wait(0.5);
    EXPECT_EQ(closed, 2);
}
