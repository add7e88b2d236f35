/*
 * Turns advert requests into action numbers and texts for the host, and the host's answers back
 * into events. The public Show methods raise their onCall event first and then send, banners and
 * videos through helpers that leave that event out. HearOfAdverts sorts the answers, and clicks
 * and revenue are unpacked before their listeners hear of them. For videos both ways meet in
 * lastKey_: it is set before the request goes, and start, reward and close are reported under it.
 * Unlocked items live only in this object, while the first-play mark is kept in the preferences.
 */
#include "game/bridge/native_adverts.h"

#include <algorithm>
#include <cctype>
#include <utility>

#include "engine/base/log.h"
#include "engine/base/value.h"
#include "engine/storage/preferences.h"
#include "game/bridge/decimal.h"
#include "game/bridge/pv_native.h"
#include "game/bridge/pv_native_constants.h"
#include "game/bridge/pv_tarn_helper.h"

namespace game::PAVEN {

using namespace engine;

// --- Banners

void NativeAdverts::ShowBanner(const std::string& adsId, char adSize, int x, int y) {
    onCallShowBanner();
    SendBanner(adsId, adSize, x, y);
}

void NativeAdverts::SendBanner(const std::string& adsId, char adSize, int x, int y) {
    // Before the start this ends the game instead of sending. The order of the parts is fixed:
    // size 'a' at 10, 20 for "home" gives "a,10,20,0,0,home,0,0".
    if (NeedsStart("QNUtils not started, quiting!"))
        Send(Action::_ACTION_VOID_SHOW_BANNER, Join(",", {adSize, x, y, 0, 0, adsId, 0, 0}));
}

void NativeAdverts::HideBanner() {
    onCallHideBanner();
    Send(Action::_ACTION_VOID_HIDE_BANNER);
}

Vec2 NativeAdverts::GetBannerRealSize(char adSize) {
    return PVTarnHelper::ParsePositionString(
        Ask(Action::_ACTION_RETSTR_GET_BANNER_REAL_SIZE, std::string(1, adSize)));
}

Vec2 NativeAdverts::UsualBannerSize(char adSize) {
    switch (adSize) {
        case PVNativeConstants::ADSIZE_BANNER:
            return {320, 50};
        case PVNativeConstants::ADSIZE_IAB_MRECT:
            return {300, 250};
        case PVNativeConstants::ADSIZE_IAB_BANNER:
            return {468, 60};
        case PVNativeConstants::ADSIZE_IAB_LEADERBOARD:
            return {728, 90};
        default:
            return {0, 0};
    }
}

// --- Full pages

void NativeAdverts::ShowInterstitial(InterstitialLocation location) {
    onCallShowInterstitial();
    Send(Action::ACTION_VOID_INTERSTITIAL, std::to_string(static_cast<int>(location)));
}

void NativeAdverts::ShowInterstitialOnPlayButton() {
    if (IsPlayTapDue()) ShowInterstitial(InterstitialLocation::Startup);
}

bool NativeAdverts::IsPlayTapDue() {
    // A click refused here returns before anything is recorded, so it uses up neither the
    // first-play mark nor this run's one page.
    if (!PVNative::CanClick("playClick", 3)) return false;
    // A missing mark reads as 1, a first play. After that, exchange gives the old flag: false at
    // the first tap that gets here, so the result is true, and true at later ones, so the result
    // is false.
    if (Preferences::Int("isFirstPlay", 1) != 1) return !std::exchange(shownOnPlayButton_, true);
    // The first play leaves shownOnPlayButton_ alone, so the next accepted tap in the same run can
    // still bring a page.
    Preferences::Set("isFirstPlay", 0);
    Preferences::Save();
    return false;
}

// --- Videos

void NativeAdverts::ShowRewardedVideo(const std::string& rvLockKey, bool resetItemLocked) {
    onCallShowRewardedVideo();
    PlayRewardedVideo(rvLockKey, resetItemLocked);
}

void NativeAdverts::PlayRewardedVideo(const std::string& rvLockKey, bool resetItemLocked) {
    // When no video can be played, the last key and the locks stay as they were.
    if (!CanPlayVideo()) return;
    // Must be set before the request goes, because the answers are credited to this key and not to
    // one of their own.
    lastKey_ = rvLockKey;
    // Takes back an earlier unlocking, so that only a new reward opens the item again.
    if (resetItemLocked) unlocked_[rvLockKey] = false;
    Send(Action::ACTION_VOID_REWARDEDVIDEO_PLAY, rvLockKey);
}

bool NativeAdverts::CanPlayVideo() {
    // PVNative is reached from this base at run time; the cast throws std::bad_cast if the object
    // isn't one.
    auto& native = dynamic_cast<PVNative&>(*this);
    // With no listener nobody would hear a refusal, so the request goes to the host unchecked, as
    // it does for the "AUDIT" channel.
    if (OnRewardedVideoNotReady.empty() || native.CachedChannelName() == "AUDIT") return true;
    constexpr int noNetwork = 1, noVideo = 2;
    if (!native.IsNetworkAvailable()) return OnRewardedVideoNotReady(noNetwork), false;
    if (!IsRewardedVideoReady(false, "")) return OnRewardedVideoNotReady(noVideo), false;
    return true;
}

bool NativeAdverts::IsRewardItemUnlocked(const std::string& rvLockKey) const {
    // Looks the key up without adding it: one that was never set counts as locked.
    const auto found = unlocked_.find(rvLockKey);
    return found != unlocked_.end() && found->second;
}

// --- Consent and answers

GDPRConsentStatus NativeAdverts::GetGDPRAdsConsent() {
    const std::string consent = Ask(Action::_ACTION_RETSTR_GDPR_CONSENT);
    // The second digit matters only after a leading 1, so "01" is as uninitialized as "00".
    if (consent == "00" || consent == "01") return GDPRConsentStatus::SDK_NOT_INITIALIZED;
    return consent == "10" ? GDPRConsentStatus::NO_USER_CONSENT : GDPRConsentStatus::HAS_USER_CONSENT;
}

bool NativeAdverts::HearOfAdverts(int tag, const std::string& value, int action) {
    switch (action) {
        case Action::_ACTION_VOID_CALLBACK_REWARDEDVIDEO_REWARD:
            // Unlocked before the event, so that a listener who asks IsRewardItemUnlocked already
            // gets true.
            unlocked_[lastKey_] = true;
            return OnRewardedVideoReward(lastKey_, tag, value), true;
        case Action::_ACTION_VOID_CALLBACK_REWARDEDVIDEO_START:
            return OnRewardedVideoStart(lastKey_, tag, value), true;
        case Action::_ACTION_VOID_CALLBACK_REWARDEDVIDEO_STOP:
            return OnRewardedVideoClose(lastKey_, tag, value), true;
        case Action::_ACTION_VOID_CALLBACK_INTERSTITIAL_START:
            return OnInterstitialStart(value), true;
        case Action::_ACTION_VOID_CALLBACK_INTERSTITIAL_STOP:
            return OnInterstitialClose(value), true;
        case Action::_ACTION_VOID_CALLBACK_INTERSTITIAL_FAIL:
            return true;
        case Action::_ACTION_VOID_CALLBACK_ADS_CLICK:
            return HearOfClick(value), true;
        case Action::_ACTION_VOID_CALLBACK_SHOW_GDPR_DIALOG:
            return OnShowGDPRDialog(), true;
        case Action::_ACTION_VOID_CALLBACK_FEEDLIST_SHOW:
            return OnFeedListShow(), true;
        case Action::_ACTION_VOID_CALLBACK_FEEDLIST_HIDE:
            return OnFeedListHide(), true;
        case Action::_ACTION_VOID_CALLBACK_BANNER_START:
            return OnBannerShow(value), true;
        case Action::_ACTION_VOID_CALLBACK_BANNER_STOP:
            return OnBannerHide(value), true;
        case Action::ACTION_VOID_CALLBACK_BANNER_LOADED:
            return OnBannerLoaded(value), true;
        case Action::ACTION_VOID_CALLBACK_BANNER_LOAD_FAIL:
            return OnBannerLoadFail(value), true;
        case Action::ACTION_VOID_CALLBACK_INTERSTITIAL_LOADED:
            return OnInterstitialLoaded(value), true;
        case Action::ACTION_VOID_CALLBACK_INTERSTITIAL_LOAD_FAIL:
            return OnInterstitialLoadFail(value), true;
        case Action::ACTION_VOID_CALLBACK_REWARDED_VIDEO_LOADED:
            return OnRewardedVideoLoaded(value), true;
        case Action::ACTION_VOID_CALLBACK_REWARDED_VIDEO_LOAD_FAIL:
            return OnRewardedVideoLoadFail(value), true;
        case Action::ACTION_VOID_CALLBACK_FEEDLIST_LOADED:
            return OnFeedListLoaded(value), true;
        case Action::ACTION_VOID_CALLBACK_FEEDLIST_LOAD_FAIL:
            return OnFeedListLoadFail(value), true;
        case Action::ACTION_VOID_CALLBACK_AD_REVENUE:
            return HearOfRevenue(value), true;
        default:
            return false;
    }
}

// "3,abc" tells of an advert of kind 3, with or without a sign in between.
void NativeAdverts::HearOfClick(const std::string& value) const {
    const int kind = Decimal(value.substr(0, 1));
    // Both "3,abc" and "3abc" leave "abc", with rest at 2 and 1. For an empty text rest is 1, and
    // the min below brings it to 0, since substr throws when it starts past the end.
    const size_t rest = value.size() > 1 && std::ispunct(static_cast<unsigned char>(value[1])) ? 2 : 1;
    OnAdsClick(kind, value.substr(std::min(rest, value.size())));
}

void NativeAdverts::HearOfRevenue(const std::string& json) const {
    // Without listeners the text isn't even parsed.
    if (OnAdRevenue.empty()) return;
    try {
        const Value revenue = ReadJson(json);
        OnAdRevenue(static_cast<int>(revenue["adFormat"].asWhole()), revenue["adRevenue"].asNumber(),
                    revenue["adCurrency"].asText(), revenue["adNetwork"].asText(), "");
    } catch (const std::exception& error) {
        LogError("Failed To Parse Ad Revenue Info : {}", error.what());
    }
}

}  // namespace game::PAVEN
