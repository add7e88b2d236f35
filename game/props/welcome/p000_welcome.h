// The first page of the game: its name, the way in, and two small buttons for grown-ups.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/frame/pages/pbase.h"
#include "game/panels/game_setting_config.h"

namespace engine {
class SkeletonPlayer;
}

namespace game {

class GameSettingScript;

class P000Welcome final : public PBase {
 public:
    // Those who come in when the page begins.
    std::vector<Ref<SkeletonPlayer>> Npcs;
    Ref<GameSettingConfig> m_config;
    Ref<SceneObject> SettingBtn, StartBtn, ResetBtn;
    // Tells from which age on the game is made.
    Ref<SceneObject> ageAppropriate;
    // The game's name is right below it.
    Ref<SceneObject> LogoPanel;
    // How the page begins, in seconds.
    float logoappeardelay = 0.2f, btnappeardelay = 0.4f, btnappeartime = 0.25f, startappeartime = 0.7f;
    // How large the settings are.
    float scalerate = 1;

    FIELDS(Npcs, m_config, SettingBtn, StartBtn, ResetBtn, ageAppropriate, LogoPanel, logoappeardelay,
           btnappeardelay, btnappeartime, startappeartime, scalerate)

    PageNumber GetPageNumber() const override { return PageNumber::P000; }

    // What the child made is for one version of the game only.
    static void CheckVisionUpdate();
    static void PlayAni(SkeletonPlayer& player);

 protected:
    Routine Preload() override;
    void StartGame() override;

 private:
    void ConfigureSettings(const std::string& channel) const;
    void ShowLogo() const;
    SkeletonPlayer& Logo() const;
    void PlayIntro();
    void MakeTouchable() const;

    void ClickStart();
    Routine Leave();
    void ClickReset() const;
    void ClickSettings() const;
    void SetUpForChannel(GameSettingScript& panel, const std::string& channel) const;
};

}  // namespace game
