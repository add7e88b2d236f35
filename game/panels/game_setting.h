// The popup with the settings. It is for parents: sound, a word to us, and what they may want to read.
//
//     GameSettingManager::Show(config)->OnClosed.Add([] { ... });
#pragma once

#include <functional>
#include <string>

#include "game/panels/base_panel.h"
#include "game/panels/game_setting_config.h"

namespace game {

class GameSettingScript final : public BasePanel {
 public:
    // Told the name of each button that is pressed, except the one that closes.
    Event<const std::string&> onClickedBtn;
    // Who knows whether the sound is off, where the game switches it itself when it hears of the button.
    std::function<bool()> getMusicState;

    MORE_FIELDS(BasePanel, onClickedBtn)

    // Fills the buttons that the container has. Called before its first frame.
    void Show(Ref<GameSettingConfig> config, Ref<SceneObject> origin);

 protected:
    Routine Begin() override;

 private:
    // Gives a button its label and its deed, if there is one of that name.
    SceneObject* SetUp(std::string_view name, const TMPInfo& label, std::function<void()> onClick);
    void SwitchMusic();
    void ShowMusic();

    Ref<GameSettingConfig> _config;
    Ref<SceneObject> musicIcon_;
};

class GameSettingManager {
 public:
    // Opens one on the canvas of the config; without any, on the first one that answers to fingers. Null,
    // with a log line, when it can't be shown.
    static GameSettingScript* Show(Ref<GameSettingConfig> config);
};

}  // namespace game
