// The popup with the settings. It is for parents: sound, a word to us, and what they may want to read.
//
//     GameSettingManager::Show(config)->OnClosed.Add([] { ... });
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "game/panels/base_panel.h"
#include "game/panels/game_setting_config.h"

namespace game {

class GameSettingScript : public BasePanel {
 public:
    // Told the name of each button that is pressed, except the one that closes.
    Event<const std::string&> onClickedBtn;

    MORE_FIELDS(BasePanel, onClickedBtn)

    // Fills the buttons that the container has. Called before its first frame.
    void Show(Ref<GameSettingConfig> config, Ref<SceneObject> origin);

 protected:
    Routine Begin() override;

    // --- How it looks, sounds and moves

    virtual void StyleLabel(Text& /*label*/) {}
    virtual void PlayClick();
    virtual std::string_view closeSound() const { return "UI_CloseWindow"; }
    virtual Routine Grow() { return Open(nullptr, 0.5f, {}); }
    // Closes it because a page opens in its place.
    virtual void GiveWay() { Close(0.5f); }
    virtual void SwitchMusic();
    // Nothing when nobody knows.
    virtual std::optional<bool> IsMusicOff();
    void ShowMusic();

    Ref<GameSettingConfig> _config;

 private:
    // Gives a button its label and its deed, if there is one of that name.
    SceneObject* SetUp(std::string_view name, const TMPInfo& label, std::function<void()> onClick);

    Ref<SceneObject> musicIcon_;
};

// The same for games that switch their music themselves, when they hear of the button. It sounds and moves
// like all common panels.
class CommonGameSettingScript final : public GameSettingScript {
 public:
    // Is the music off? Set as soon as the popup is there.
    std::function<bool()> getMusicState;

 private:
    void StyleLabel(Text& label) override;
    void PlayClick() override { PlaySound("button"); }
    std::string_view closeSound() const override { return "close"; }
    Routine Grow() override;
    void GiveWay() override { Close(_config->closePanelTime, _config->closePanelCurve); }
    void SwitchMusic() override { ShowMusic(); }
    std::optional<bool> IsMusicOff() override;
};

class GameSettingManager {
 public:
    // Opens one on the canvas of the config; without any, on the first one that answers to fingers. Null,
    // with a log line, when it can't be shown.
    static GameSettingScript* Show(Ref<GameSettingConfig> config);
};

}  // namespace game
