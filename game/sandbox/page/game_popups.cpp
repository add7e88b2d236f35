#include "game/sandbox/page/game_popups.h"

#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "engine/animation/animator.h"
#include "engine/base/text_parts.h"
#include "engine/ui/text.h"
#include "game/bridge/pv_native.h"
#include "game/data/config_table.h"
#include "game/foundation/switch_object_by_language.h"
#include "game/foundation/touch_event_trigger.h"
#include "game/foundation/transform_utility.h"
#include "game/frame/buttons/adaptable_event.h"
#include "game/frame/pages/transtion.h"
#include "game/frame/views/loaders.h"
#include "game/frame/views/ui_view_text_hint.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/services/adverts/ad_manager.h"
#include "game/services/ktasc_helper.h"
#include "game/sound/sound_manager.h"

namespace game {

using Framework::ControlObject;
using Framework::GetEvent;
using Framework::IController;
using Framework::InteractionType;

namespace {

auto LoaderOf(const std::string& name) {
    return std::make_shared<Framework::ResourcesLoader>("Contents/Common/Prefabs/UI/" + name + ".prefab",
                                                        [] { return TransformUtility::Find("PopupUI"); });
}

// What one of the view's buttons does when it is back from under the finger.
void OnClick(const IController& popup, std::string_view button, std::function<void()> call) {
    GetEvent(popup.target()->NeedBelow(button), InteractionType::OnClick).call(std::move(call));
}

// What it sounds like at once.
void SoundOfClick(const IController& popup, std::string_view button, std::vector<std::string> sounds) {
    TouchEventTrigger::Get(popup.target()->NeedBelow(button))
        .onClick.Add([sounds = std::move(sounds)](SceneObject&, TouchEventData&) {
            for (const std::string& sound : sounds) SoundManager::PlaySound(sound);
        });
}

// Erases all at once, but takes its time to say so. Input is locked until then.
Routine EraseAndLeave(std::shared_ptr<IController> popup, float seconds, std::string tip) {
    Sandbox::SandboxObjectManager::ResetAllData();
    const auto control = ControlObject::Create();
    control->isLocked(true);
    co_await Seconds(seconds);
    control->isLocked(false);
    const auto leaving = popup->Dismiss(Transtion::UIPopupScaleOut);
    SoundManager::PlaySound("UI_CloseWindow");
    leaving->onComplete = [tip] {
        if (const auto row = StringsByte::Instance()->Tem("Tips", tip)) UIViewTextHint::Show(row->text);
    };
}

// It ends with the view, when the page changes meanwhile.
void StartErasing(IController& popup, float seconds, std::string tip) {
    popup.target()->Need<UiRect>().Start(EraseAndLeave(popup.shared_from_this(), seconds, std::move(tip)));
}

// One shop knows the game by another name.
void UseNameOfShop(std::string& text) {
    constexpr std::pair<std::string_view, std::string_view> names[] = {{"Kite Tale", "Kite Tale World"},
                                                                       {"风筝物语", "风筝物语世界"}};
    if (PVNative::Instance().GetChannelName() != "HUAWEI_GAME") return;
    for (const auto& [name, nameThere] : names) text = ReplaceAll(text, name, nameThere);
}

}  // namespace

// --- Reset

UIPopupResetData::UIPopupResetData() { loader(LoaderOf("UIPopupResetData")); }

void UIPopupResetData::Initialize() {
    UIPopup::Initialize();
    SoundOfClick(*this, "Reset", {"UI_ClickIcon", "P000Welcome_Clock"});
    OnClick(*this, "Reset", [this] { Erase(); });
    SoundOfClick(*this, "Close", {"UI_CloseWindow"});
    OnClick(*this, "Close", [this] { Leave(); });
    const auto& hint = target()->NeedBelow("HintText").Need<SwitchObjectByLanguage>();
    if (SceneObject* shown = hint.GetTargetLanguageObject("Text")) UseNameOfShop(shown->Need<Text>().text);
}

void UIPopupResetData::Erase() {
    KTASCHelper::Track("reset", {2});
    target()->NeedBelow("Clock").Need<Animator>().Play("UIClock");
    StartErasing(*this, 2, "ResetTxt");
}

void UIPopupResetData::Leave() {
    KTASCHelper::Track("reset", {3});
    Dismiss(Transtion::UIPopupScaleOut);
    AdManager::Instance()->ShowWithButton(EInterstitialSource::CloseReset);
}

// --- Logout

UIPopupLogout::UIPopupLogout() { loader(LoaderOf("UIPopupLogout")); }

void UIPopupLogout::Initialize() {
    UIPopup::Initialize();
    OnClick(*this, "Reset", [this] { StartErasing(*this, 0.2f, "ResetTxt2"); });
    OnClick(*this, "Close", [this] {
        Dismiss(Transtion::UIPopupScaleOut);
        SoundManager::PlaySound("UI_CloseWindow");
    });
}

// --- Low memory

UIPopupLowMemory::UIPopupLowMemory() { loader(LoaderOf("UIPopupLowMemory")); }

void UIPopupLowMemory::Initialize() {
    UIPopup::Initialize();
    OnClick(*this, "Confirm", [this] { Dismiss(Transtion::UIPopupScaleOut); });
}

}  // namespace game
