#include "game/services/adverts/ad_manager.h"

#include <algorithm>
#include <any>
#include <initializer_list>
#include <utility>

#include "engine/audio/listener.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/drawing/camera.h"
#include "engine/network/reachability.h"
#include "engine/storage/preferences.h"
#include "game/bridge/pv_native.h"
#include "game/foundation/data_page.h"
#include "game/foundation/notification_center.h"
#include "game/services/ktasc_helper.h"

namespace game {

COMPONENT(AdManager, "AdManager");

using Framework::NotificationCenter;

namespace {

bool IsChannel(std::initializer_list<std::string_view> names) {
    return std::ranges::find(names, PVNative::Instance().GetChannelName()) != names.end();
}

// There, pages wait for the advert, and nothing is drawn behind it.
bool IsDarkWithAdverts() { return IsChannel({"APP_STORE"}); }

int SourceOf(ESCEvent event) {
    switch (event) {
        case ESCEvent::interstitial:
            return static_cast<int>(SCSource::interstitialSource);
        case ESCEvent::rewardedVideo:
            return static_cast<int>(SCSource::rewardedVideoSource);
        case ESCEvent::banner:
            break;
    }
    return static_cast<int>(SCSource::bannerSource);
}

}  // namespace

void AdManager::Init() {
    ListenToHost();
    PVNative::Instance().SetPavenNativeAndroidVersion(2);
    Log("------------------InitAD-------------------");
    DataPage::instance().onWillGotoPage.Add(this, [this](PageNumber) { OnWillGotoPage(); });
    ListenToLists();
}

// --- When there is one

void AdManager::OnWillGotoPage() {
    const PageNumber current = DataPage::instance().currentPage(), next = DataPage::instance().willGotoPage();
    if (current == PageNumber::None) return;
    if (current == PageNumber::P000) {
        if (IsChannel({"OPPO", "GOOGLE_PLAY"})) return;
        // Whoever plays for the first time comes to the game at once.
        constexpr const char* hasLeft = "IsFirstPlayWelcomeAD";
        if (Preferences::Int(hasLeft) == 0) return Preferences::Set(hasLeft, 1);
    }
    if (next == PageNumber::P001 && IsDarkWithAdverts() && Preferences::Int("P001_RegisterNotification") == 0)
        return;
    if (next == PageNumber::P001 && current == PageNumber::P000)
        SCSource::interstitialSource = EInterstitialSource::Play;
    else if (!IsWantedWithButtons())
        SCSource::interstitialSource = EInterstitialSource::Loading;
    ShowInterstitial();
}

void AdManager::ListenToLists() {
    const auto listen = [this](NotificationName::Name name, EInterstitialSource open,
                               EInterstitialSource closed) {
        NotificationCenter::AddObserver(name, this, [=, this](Object*, const std::any& isOpen) {
            if (!IsChannel({"XYX233", "HUAWEI_GAME"})) return;
            const bool* opened = std::any_cast<bool>(&isOpen);
            SCSource::interstitialSource = opened && *opened ? open : closed;
            ShowInterstitial();
        });
    };
    listen(NotificationName::OnNpcListOpenChanged, EInterstitialSource::OpenNpcList,
           EInterstitialSource::CloseNpcList);
    listen(NotificationName::OnFacialListOpenChanged, EInterstitialSource::Emoji, EInterstitialSource::Emoji);
}

bool AdManager::IsWantedWithButtons() { return IsChannel({"XYX233", "HUAWEI_GAME", "HONOR"}); }

void AdManager::ShowWithButton(EInterstitialSource source) {
    if (!IsWantedWithButtons()) return;
    SCSource::interstitialSource = source;
    ShowInterstitial();
}

void AdManager::ShowInterstitial() {
    const auto refuse = [](const char* line, Failure reason) {
        Log("------------------{}-------------------", line);
        TrackAds(ESCEvent::interstitial, ESCAdsAction::Failed, reason);
    };
    if (!IsNetworkReachable()) return refuse("interstitialNetworkNotReachable", Failure::NetworkNotReachable);
    if (!PVNative::Instance().IsInterstitialReady()) return refuse("interstitialNotReady", Failure::NotReady);
    if (CheckWithinTimeSinceLastInterstitial()) return refuse("interstitialCooldown", Failure::Cooldown);
    Log("AdManagerShowInterstitial");
    if (IsDarkWithAdverts()) BeginPlaying();
    PVNative::Instance().ShowInterstitial();
}

void AdManager::RecordTimeSinceLastCloseInterstitial() { _timeSinceLastCloseInterstitial = Clock::RealNow(); }

bool AdManager::CheckWithinTimeSinceLastInterstitial() const {
    if (!_timeSinceLastCloseInterstitial) return false;
    constexpr double pause = 90;
    const double elapsed = Clock::RealNow() - *_timeSinceLastCloseInterstitial;
    Log("CheckWithinTimeSinceLastCloseInterstitial:{}", elapsed);
    return elapsed < pause;
}

// --- While it plays

void AdManager::BeginPlaying() {
    _isPlaying = true;
    for (Camera* camera : Scenes::FindAll<Camera>()) {
        // The host tells of an advert that is dark already.
        if (std::ranges::find(_cameras, camera, &Blanked::camera) != _cameras.end()) continue;
        _cameras.push_back({camera, std::exchange(camera->layers, 0)});
    }
}

void AdManager::EndPlaying() {
    _isPlaying = false;
    _playingTime = 0;
    for (const Blanked& blanked : std::exchange(_cameras, {}))
        if (blanked.camera) blanked.camera->layers = blanked.layers;
    if (volumeBefore_) Listener::volume = *std::exchange(volumeBefore_, std::nullopt);
}

void AdManager::Mute() {
    if (!volumeBefore_) volumeBefore_ = Listener::volume;
    Listener::volume = 0;
}

// An advert whose end nobody tells may not keep the child from playing.
void AdManager::OnLateFrame() {
    if (!_isPlaying && !volumeBefore_) return;
    constexpr float longest = 90;
    _playingTime += Clock::UnscaledDelta();
    if (_playingTime <= longest) return;
    EndPlaying();
    Log("AdManager_AdTimeout");
}

// --- What the host tells

void AdManager::ListenToHost() {
    PVNative& native = PVNative::Instance();
    native.OnInterstitialStart.Add(this, [this](const std::string&) {
        if (IsDarkWithAdverts()) {
            BeginPlaying();
            Log("AdManagerPlayingInterstitialStart");
        }
        RecordTimeSinceLastCloseInterstitial();
        Log("------------------OnInterstitialStartCallback-------------------");
        TrackAds(ESCEvent::interstitial, ESCAdsAction::Start);
        if (IsNetworkReachable()) Mute();
    });
    native.OnInterstitialClose.Add(this, [this](const std::string&) {
        EndPlaying();
        if (IsDarkWithAdverts()) Log("AdManagerPlayingInterstitialClose");
        RecordTimeSinceLastCloseInterstitial();
        Log("------------------OnInterstitialCloseCallback-------------------");
        TrackAds(ESCEvent::interstitial, ESCAdsAction::Finish, _adNetwork,
                 std::exchange(_interstitialVideoRevenue, 0));
        SCSource::interstitialSource = EInterstitialSource::Loading;
    });
    native.OnRewardedVideoStart.Add(this, [this](const std::string&, int, const std::string&) {
        if (IsDarkWithAdverts()) {
            BeginPlaying();
            Log("AdManagerPlayingRewardedVideoStart");
        }
        Log("------------------OnRewardedVideoStartCallback-------------------");
        TrackAds(ESCEvent::rewardedVideo, ESCAdsAction::Start);
        if (IsNetworkReachable() && PVNative::Instance().IsRewardedVideoReady(false, "")) Mute();
    });
    native.OnRewardedVideoClose.Add(this, [this](const std::string& key, int, const std::string&) {
        EndPlaying();
        if (IsDarkWithAdverts()) Log("AdManagerPlayingRewardedVideoClose");
        const double revenue = std::exchange(_rewardedVideoRevenue, 0);
        if (PVNative::Instance().IsRewardItemUnlocked(key)) {
            Log("------------------OnRewardedVideoCloseCallbackFinish-------------------");
            TrackAds(ESCEvent::rewardedVideo, ESCAdsAction::Finish, _adNetwork, revenue);
        } else {
            Log("------------------OnRewardedVideoCloseCallbackUserCancel-------------------");
            TrackAds(ESCEvent::rewardedVideo, ESCAdsAction::Failed, Failure::UserCancel);
        }
    });

    enum Kind { Banner = 1, Interstitial, RewardedVideo };
    native.OnAdsClick.Add(this, [](int kind, const std::string&) {
        if (kind == Banner) return TrackAds(ESCEvent::banner, ESCAdsAction::Click);
        if (kind != Interstitial && kind != RewardedVideo) return;
        Log("------------------OnAdsClickCallback{}-------------------",
            kind == Interstitial ? "interstitial" : "rewarded");
        TrackAds(kind == Interstitial ? ESCEvent::interstitial : ESCEvent::rewardedVideo,
                 ESCAdsAction::Click);
    });
    native.OnAdRevenue.Add(this, [this](int kind, double revenue, const std::string&,
                                        const std::string& network, const std::string&) {
        Log("InitAd OnAdRevenue - adFormat = {}, adRevenue = {}", kind, revenue);
        _adNetwork = network;
        if (kind == RewardedVideo) _rewardedVideoRevenue = revenue;
        if (kind == Interstitial) _interstitialVideoRevenue = revenue;
    });
}

void AdManager::TrackAds(ESCEvent event, ESCAdsAction action, Failure failed) {
    if (const auto helper = KTASCHelper::Instance())
        helper->TrackAds(SCEnum::ToSCAction(event), static_cast<int>(action), SourceOf(event), failed);
}

void AdManager::TrackAds(ESCEvent event, ESCAdsAction action, const std::string& adNetwork,
                         double adRevenue) {
    if (const auto helper = KTASCHelper::Instance())
        helper->TrackAds(SCEnum::ToSCAction(event), static_cast<int>(action), SourceOf(event), Failure::None,
                         {adNetwork, adRevenue});
}

}  // namespace game
