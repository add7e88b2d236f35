/*
 * Opens the settings popup and runs its buttons. GameSettingManager::Show makes the popup from the
 * config's template and calls GameSettingScript::Show, which ties labels and deeds to the buttons
 * that the template has; Begin then shows the music state, arms the close button and lets the
 * popup grow. Begin reads _config, so Show has to come first. CommonGameSettingScript keeps this
 * course but replaces the look, the sounds, the motion and the source of the music state.
 */
#include "game/panels/game_setting.h"

#include <utility>

#include "engine/audio/listener.h"
#include "engine/base/log.h"
#include "engine/drawing/font.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/bridge/pv_native.h"
#include "game/bridge/pv_native_action.h"
#include "game/foundation/extensions.h"
#include "game/sound/sound_manager.h"

namespace game {

COMPONENT(GameSettingScript, "GameSettingScript");
COMPONENT(CommonGameSettingScript, "CommonGameSettingScript");

GameSettingScript* GameSettingManager::Show(Ref<GameSettingConfig> config) {
    // The canvas found is handed to the config, so a later popup from the same config can appear
    // there again.
    if (!config->RenderCanvas()) config->RenderCanvas(BasePanel::AnyCanvas());
    const Ref<Canvas> canvas = config->RenderCanvas();
    const Ref<Template> prefab = config->Prefab();
    SceneObject* popup = canvas && prefab ? prefab->Make(&canvas->object()) : nullptr;
    auto* script = popup ? popup->Get<GameSettingScript>() : nullptr;
    if (!script) {
        LogError("The settings can't be shown: there is no {}", canvas ? "template for them" : "canvas");
        return nullptr;
    }
    script->Show(config, nullptr);
    return script;
}

void GameSettingScript::Show(Ref<GameSettingConfig> config, Ref<SceneObject> origin) {
    _config = config;
    mOrigin = origin;
    if (config->Font())
        for (Text* label : container->GetAllBelow<Text>(Search::InactiveToo)) label->font = config->Font();

    // A child of this name wins over a closeBtn that was set before; without one, that stays.
    if (SceneObject* close = container->FindChild("closeBtn")) closeBtn = close;

    PVNative& native = PVNative::Instance();
    // Copies the link while Show runs, so a later change in the config doesn't reach these
    // buttons. Mail, rating and awards read the config at the press.
    const auto open = [&](const std::string& url, bool inApp) {
        return [&native, url, inApp] { native.OpenURL(url, inApp); };
    };
    SetUp("home", config->HomeBtnTxt(), [config] {
        if (config->onClickHome) config->onClickHome();
    });
    // The icon has to be the button's third child. Without a music button musicIcon_ stays null,
    // and ShowMusic does nothing.
    if (const SceneObject* music = SetUp("music", config->MusicBtnTxt(), [this] { SwitchMusic(); }))
        musicIcon_ = music->child(2);
    if (const SceneObject* follow = SetUp("follow", config->FollowBtnTxt(), open(config->followUrl, false)))
        if (SceneObject* icon = follow->child(0)) icon->Need<Image>().sprite = config->FollowBtnIcon();
    SetUp("contactus", config->ContactUsBtnTxt(), [&native, config] {
        native.CallAction_Void(PAVEN::PVNativeAction::ACTION_VOID_SENDMAIL, config->contactUrl);
    });
    SetUp("rateus", config->RateUsBtnTxt(),
          [&native, config] { native.PromptForRating("", "", config->rateUsUrl, false); });
    SetUp("forparents", config->ForParentsBtnTxt(), open(config->forParentsUrl, true));
    SetUp("userterms", config->UserTermsBtnTxt(), open(config->userTermsUrl, true));
    SetUp("privacy", config->PrivacyBtnTxt(), open(config->privacyUrl, true));
    // The popup starts to close before the dialog is asked for, as the awards take its place.
    SetUp("show", config->ShowBtnTxt(), [this, &native, config] {
        GiveWay();
        native.ShowAwardDialog(config->appId, config->awardsHost + "/award/award_show.action");
    });
    SetUp("logout", config->LogoutBtnTxt(), [config] {
        if (config->onLogout) config->onLogout();
    });
}

// A name that the template lacks is skipped, so a template chooses its buttons by the children it
// has. The label is found even while it is inactive.
SceneObject* GameSettingScript::SetUp(std::string_view name, const TMPInfo& label,
                                      std::function<void()> onClick) {
    SceneObject* button = container->FindChild(name);
    if (!button) return nullptr;
    if (Text* text = button->GetBelow<Text>(Search::InactiveToo)) {
        StyleLabel(*text);
        TMPInfoExtensions::Set(*text, label);
    }
    PAVEN::Extensions::OnUpClick(*button, [this, onClick = std::move(onClick)](SceneObject& pressed, auto&) {
        // The listeners come before the deed. CommonGameSettingScript relies on it: the game
        // switches its music here, and the SwitchMusic that follows shows the new state.
        onClickedBtn(pressed.name());
        KillTweens(pressed);
        PlayClick();
        onClick();
    });
    return button;
}

Routine GameSettingScript::Begin() {
    // Asked here and not in Show, because the caller gets the popup from Show and may still have
    // to set getMusicState.
    ShowMusic();
    if (closeBtn) {
        PAVEN::Extensions::OnUpClick(*closeBtn, nullptr);  // it only gives way
        CloseOnTap(closeSound(), _config->closePanelTime, _config->closePanelCurve);
    }
    // Awaited after the close button is armed, so closing needn't wait for the end of the growing.
    co_await Grow();
    // It stays behind the open popup.
    ChangeMask(true, false);
}

void GameSettingScript::PlayClick() { SoundManager::PlaySound("UI_ClickIcon"); }

void GameSettingScript::SwitchMusic() {
    SoundManager::PlaySound("UI_ClickIcon");  // over that of all buttons, so this one is louder
    // Just 0 counts as off. A volume of 0.4 goes to 0 and then to 1, since the old value isn't
    // kept.
    Listener::volume = Listener::volume == 0 ? 1 : 0;
    ShowMusic();
}

std::optional<bool> GameSettingScript::IsMusicOff() { return Listener::volume == 0; }

void GameSettingScript::ShowMusic() {
    // With no icon the state isn't even asked for; with an unknown state the icon keeps its
    // picture.
    const std::optional<bool> isOff = musicIcon_ ? IsMusicOff() : std::nullopt;
    if (isOff) musicIcon_->Need<Image>().sprite = *isOff ? _config->MusicOff() : _config->MusicOn();
}

void CommonGameSettingScript::StyleLabel(Text& label) { label.color = {0.176f, 0.176f, 0.176f, 1}; }

Routine CommonGameSettingScript::Grow() {
    const Ref<Curve>& curve = _config->openPanelCurve;
    // A curve without keys counts as none, so Open gets null instead of an empty curve.
    return Open(nullptr, _config->openPanelTime, curve && !curve->keys.empty() ? curve : nullptr);
}

std::optional<bool> CommonGameSettingScript::IsMusicOff() {
    if (getMusicState) return getMusicState();
    LogError("The settings can't show whether the music is off: getMusicState is not set");
    return std::nullopt;
}

}  // namespace game
