/*
 * Brings the welcome page up, lets its characters, logo and buttons come in, and sends the player
 * on into the game. Preload() erases old data after a version change, fills in m_config and hides
 * two of the buttons. StartGame() then plays the intro, whose last step makes the start and
 * settings buttons touchable. A tap on start runs ClickStart() and, after a short locked wait,
 * Leave() picks the next page. The settings panel is opened from the same m_config that Preload()
 * filled, so ConfigureSettings() has to come before ClickSettings().
 */
#include "game/props/welcome/p000_welcome.h"

#include <algorithm>
#include <initializer_list>

#include "engine/base/log.h"
#include "engine/geometry/collider.h"
#include "engine/motion/sequence.h"
#include "engine/skeleton/bone_follower.h"
#include "engine/skeleton/skeleton_body.h"
#include "engine/skeleton/skeleton_player.h"
#include "engine/storage/preferences.h"
#include "engine/ui/canvas.h"
#include "game/bridge/pv_native.h"
#include "game/data/channel_info.h"
#include "game/foundation/data_page.h"
#include "game/foundation/extensions.h"
#include "game/foundation/setting_asset.h"
#include "game/foundation/touch_event_trigger.h"
#include "game/foundation/transform_utility.h"
#include "game/frame/buttons/adaptable_event.h"
#include "game/frame/helpers/utilities.h"
#include "game/frame/pages/function.h"
#include "game/frame/pages/transtion.h"
#include "game/frame/views/control_manager.h"
#include "game/panels/game_setting.h"
#include "game/sandbox/light/light_2d_render_feature.h"
#include "game/sandbox/page/game_popups.h"
#include "game/sandbox/records/sandbox_object_manager.h"
#include "game/services/adverts/ad_manager.h"
#include "game/services/ktasc_helper.h"
#include "game/services/sc_utils.h"
#include "game/sound/sound_manager.h"

namespace game {

using Framework::ControlObject;
using Framework::GetEvent;
using Framework::InteractionType;

COMPONENT(P000Welcome, "P000Welcome");

namespace {

// Also the beginning of the preference key in CheckVisionUpdate(). With another text there the
// stored version would not be found, and an update would pass for a first start.
constexpr std::string_view page = "P000Welcome";

// Compares whole names, with upper and lower case told apart. A channel that is not listed, or an
// empty one, gives false, so the negated tests below show their button there.
bool IsOneOf(const std::string& channel, std::initializer_list<std::string_view> channels) {
    return std::ranges::find(channels, channel) != channels.end();
}

}  // namespace

// --- Before it is seen

Routine P000Welcome::Preload() {
    co_await PBase::Preload();
    CheckVisionUpdate();
    const std::string channel = PVNative::Instance().GetChannelName();
    ageAppropriate->active(!IsOneOf(channel, {"GOOGLE_PLAY", "APP_STORE", "AMAZON"}));
    // Scaled to nothing rather than switched off, because PlayIntro() later grows both from 0 to
    // 1. The start button's first scale is not set here.
    SettingBtn->localScale({0, 0});
    ResetBtn->localScale({0, 0});
    TouchEventTrigger::Get(*StartBtn).onClick.Add(this,
                                                  [this](SceneObject&, TouchEventData&) { ClickStart(); });
    ConfigureSettings(channel);
    GetEvent(*SettingBtn, InteractionType::OnClick).call([this] { ClickSettings(); });
    if (auto* light = Light2DRenderFeature::Instance()) light->globalLightColor({1, 1, 1, 1});
    SoundManager::PlaySound("BGM_P000Welcome", nullptr, true);
    ShowLogo();
}

// Any difference counts, an older version as much as a newer one. With "1.0" stored and "1.1"
// running, "1.1" is stored and the data is erased; at the next start both are "1.1" and nothing
// happens.
void P000Welcome::CheckVisionUpdate() {
    const std::string key = std::string(page) + "_lastVersionName";
    const std::string version = PVNative::Instance().GetThisAppVerName(), last = Preferences::Text(key);
    Log("VersionName:{}", version);
    Log("LastVersionName:{}", last);
    if (version == last) return;
    Log("VersionChanged");
    Preferences::Set(key, version);
    // Without any, this is the first start, or the preferences were lost: no reason to erase what is there.
    if (!last.empty()) Sandbox::SandboxObjectManager::ResetAllData();
}

// It is const, yet changes the shared config that m_config points to. The panel is only shown
// later, in ClickSettings(), and reads these values then.
void P000Welcome::ConfigureSettings(const std::string& channel) const {
    const auto info = ChannelInfo(channel);
    m_config->followUrl = info->URL_LIKE_US;
    m_config->rateUsUrl = info->RATE_URL;
    // The version is put right behind the feedback text. SetUpForChannel() later looks for the '|'
    // in the result to tell whether there is an address.
    m_config->contactUrl = info->EMAIL_FEEDBACK + PVNative::Instance().GetThisAppVerName();
    Log("P000_ContactUrl:{}", m_config->contactUrl);

    // Every language but Chinese gets the English pages: "Parents/Privacy_zh" for Chinese,
    // "Parents/Privacy_en" for the rest.
    const bool chinese = SettingReader::ScriptableObject()->Language == PVLanguage::Chinese;
    const std::string language = chinese ? "_zh" : "_en";
    m_config->privacyUrl = "Parents/Privacy" + language;
    m_config->userTermsUrl = "Parents/Terms" + language;
    m_config->forParentsUrl = "Parents/ForParents" + language;
}

// Looked up anew at each call, so the child of LogoPanel must keep the name "Logo".
SkeletonPlayer& P000Welcome::Logo() const { return LogoPanel->NeedPath("Logo").Need<SkeletonPlayer>(); }

void P000Welcome::ShowLogo() const {
    const bool chinese = SettingReader::ScriptableObject()->Language == PVLanguage::Chinese;
    Logo().Need<SkeletonBody>().data(Utilities::LoadByRelativePath<SkeletonData>(
        chinese ? "CN/Contents/Common/Spine/logo_cn_SkeletonData.asset"
                : "Spines/Welcome/Logo_SkeletonData.asset"));
}

// --- How it begins

void P000Welcome::StartGame() {
    // The reset button is wired only here, while start and settings were wired in Preload().
    PBase::StartGame();
    auto& logo = Logo().Need<SkeletonBody>();
    logo.data(logo.data());
    PlayIntro();
    SCUtils::Instance()->SettleTotalPlayTime();

    // Two listeners sit on this button: this one only makes the sound, and the next one opens the
    // popup.
    TouchEventTrigger::Get(*ResetBtn).onClick.Add(
        this, [](SceneObject&, TouchEventData&) { SoundManager::PlaySound("UI_ClickMenu"); });
    GetEvent(*ResetBtn, InteractionType::OnClick).call([this] { ClickReset(); });
}

// The idle animation is queued, not played, so that it does not cut off the entrance.
void P000Welcome::PlayAni(SkeletonPlayer& player) {
    player.Play("aniIn");
    player.Queue("aniIdle", true);
}

void P000Welcome::PlayIntro() {
    // The steps run one after the other, so their times add up. With the default values the
    // characters come at 0 s, the logo at 0.2 s, settings at 0.6 s, reset at 0.85 s, and start
    // grows and turns from 1.1 s to 1.8 s. A longer step delays those behind it, and also the
    // moment when the buttons can be touched.
    Sequence()
        .Call([this] {
            for (const Ref<SkeletonPlayer>& npc : Npcs) PlayAni(*npc);
        })
        .Wait(logoappeardelay)
        .Call([this] {
            PlayAni(Logo());
            SoundManager::PlaySound("P000Welcome_Letter");
        })
        .Wait(btnappeardelay)
        .Append(ScaleTo(SettingBtn, {1, 1}, btnappeartime).Ease(Ease::OutBack))
        .Append(ScaleTo(ResetBtn, {1, 1}, btnappeartime).Ease(Ease::OutBack))
        .Append(ScaleTo(StartBtn, {1, 1}, startappeartime))
        .Join(RotateBy(StartBtn, 360, startappeartime).OnComplete([this] { MakeTouchable(); }))
        .Owner(this);
}

// Runs when the start button has finished its full turn. ClickStart() takes back what is done here
// for that button, its follower and its collider, but leaves the settings button as it is.
void P000Welcome::MakeTouchable() const {
    StartBtn->NeedAbove<BoneFollower>().enabled(true);
    StartBtn->Need<BoxCollider>().enabled(true);
    SettingBtn->Need<BoxCollider>().enabled(true);
}

// --- What its buttons do

void P000Welcome::ClickStart() {
    auto& follower = StartBtn->NeedAbove<BoneFollower>();
    follower.enabled(false);
    StartBtn->Need<BoxCollider>().enabled(false);
    SceneObject& holder = follower.object();
    holder.localScale({1, 1});
    holder.NeedPath("P000_PlayBtn").active(true);
    Function::PlayQAction(*StartBtn);
    SoundManager::PlaySound("P000Welcome_Logo");
    Start(Leave());
}

// The lock holds while the button's action and sound play, and is lifted before the page changes.
// Who has never entered P003 is sent there first; who has been there goes to P001.
Routine P000Welcome::Leave() {
    const auto control = ControlObject::Create();
    control->isLocked(true);
    co_await Seconds(1.5);
    control->isLocked(false);
    const bool wasInBedroom = DataPage::instance().GetEnterPageCount(PageNumber::P003) != 0;
    Function::GotoPage(wasInBedroom ? PageNumber::P001 : PageNumber::P003);
}

// Nothing is erased yet; this only counts the tap, opens the popup and asks for an advert.
void P000Welcome::ClickReset() const {
    KTASCHelper::Track("reset", {1});
    UIPopupResetData::instance()->Present(Transtion::UIPopupScaleIn);
    AdManager::Instance()->ShowWithButton(EInterstitialSource::OpenReset);
}

void P000Welcome::ClickSettings() const {
    // Without a popup transform the config keeps the canvas it had.
    if (popupUITrans()) m_config->RenderCanvas(popupUITrans()->Get<Canvas>());
    GameSettingScript* panel = GameSettingManager::Show(m_config);
    // No panel means no sound, no advert and no buttons to set up.
    if (!panel) return;
    panel->object().localScale(Vec2(scalerate));
    SoundManager::PlaySound("UI_ClickMenu");
    SetUpForChannel(*panel, PVNative::Instance().GetChannelName());
    AdManager::Instance()->ShowWithButton(EInterstitialSource::OpenSettings);
    panel->OnClosed.Add([] { AdManager::Instance()->ShowWithButton(EInterstitialSource::CloseSettings); });
}

// Decides by channel which buttons the panel shows. A button that this panel does not have is
// passed over, and one given nullptr as its action gets no new handler, only its visibility.
void P000Welcome::SetUpForChannel(GameSettingScript& panel, const std::string& channel) const {
    const auto setUp = [&](std::string_view name, bool shown, std::function<void()> onClick) {
        SceneObject* button = TransformUtility::GetChildByNameRecursively(panel.object(), name);
        if (!button) return;
        button->active(shown);
        // The handler takes its own copy of onClick, as the parameter is gone once setUp returns,
        // long before a tap.
        if (onClick) PAVEN::Extensions::OnUpClick(*button, [onClick](SceneObject&, auto&) { onClick(); });
    };
    // The inner function copies both values for the same reason. The operation is only a view, so
    // it has to be a text that outlives the panel, as the literals below do.
    const auto tellHost = [](int action, std::string_view operation) {
        return [=] {
            PVNative::Instance().CallAction_Void(action, "");
            Log("{} :{} VIVO", operation, action);
        };
    };
    // Where we have no address, there is nobody to write to.
    const size_t addressEnd = m_config->contactUrl.find('|');
    // Hidden when the '|' stands first, with nothing before it, or when there is none at all.
    // "|1.2" gives 0 and hides the button, "a|1.2" gives 1 and shows it.
    setUp("contactus", addressEnd != 0 && addressEnd != std::string::npos, nullptr);
    setUp("rateus", channel == "GOOGLE_PLAY", nullptr);
    setUp("unregister", !IsOneOf(channel, {"GOOGLE_PLAY", "APP_STORE", "XYX233", "AMAZON"}),
          tellHost(10012, "CallAction_Void"));
    setUp("doublelist", channel == "VIVO", tellHost(10111, "callAction_Void"));
    setUp("disagree", channel == "VIVO", tellHost(10013, "callAction_Void"));

    const std::string consent =
        PVNative::Instance().CallAction_Retstr(PVNative::Action::_ACTION_RETSTR_GDPR_CONSENT, "");
    Log("{}_GDPRGeoStr:{}", page, consent);
    // The host's answer must be exactly this text; an empty or any other answer hides the button.
    setUp("privacy_settings", consent == "10", [] {
        PVNative::Instance().CallAction_Void(1310, "");
        Log("{}_GDPRButtonClick", page);
    });
}

}  // namespace game
