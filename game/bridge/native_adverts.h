// Adverts, as far as the host has any: banners, full pages, videos with a reward, and lists.
#pragma once

#include <map>

#include "engine/base/event.h"
#include "engine/base/math.h"
#include "game/bridge/inative.h"

namespace game::PAVEN {

enum class InterstitialLocation { Default, Startup, HomeScreen, LevelComplete };
// Whether personal data may be used for adverts.
enum class GDPRConsentStatus { SDK_NOT_INITIALIZED, HAS_USER_CONSENT, NO_USER_CONSENT };

class NativeAdverts : public virtual INative {
 public:
    template <class... Args>
    using Event = engine::Event<Args...>;

    // --- Banners. The sizes are in PVNativeConstants.

    // Before the request is sent.
    Event<> onCallShowBanner, onCallHideBanner;
    Event<const std::string&> OnBannerShow, OnBannerHide, OnBannerLoaded, OnBannerLoadFail;

    virtual void StartBanner() { Send(Action::_ACTION_VOID_START_BANNER); }
    virtual void ShowBanner(const std::string& adsId, char adSize, int x, int y);
    void HideBanner();
    void RemoveBanner() { Send(Action::_ACTION_VOID_REMOVE_BANNER); }
    bool IsBannerVisible() { return Ask(Action::_ACTION_RETSTR_BANNER_VISIBLE) == "Y"; }
    bool IsBannerReallyVisible() { return Ask(Action::_ACTION_RETSTR_BANNER_REALLY_VISIBLE) == "Y"; }
    // In pixels; 0 0 when it is unknown.
    virtual engine::Vec2 GetBannerRealSize(char adSize);

    // --- Full pages

    Event<> onCallShowInterstitial, OnInterstitialFail, OnChartboostParentControlCallback;
    // With the network or the source that it came from.
    Event<const std::string&> OnInterstitialStart, OnInterstitialClose;
    Event<const std::string&> OnInterstitialLoaded, OnInterstitialLoadFail;

    bool IsInterstitialReady() { return Ask(Action::ACTION_RETSTR_INTERSTITIAL_READY) == "1"; }
    void ShowInterstitial(InterstitialLocation location = InterstitialLocation::Default);
    // At most one in each run, and none at the first tap after the game was installed.
    virtual void ShowInterstitialOnPlayButton();
    void PrepareAdsFullScreen(const std::string& interstitialId) {
        Send(Action::_ACTION_VOID_PREPARE_ADS_FULLSCREEN, interstitialId);
    }
    void ShowAdsFullScreen() { Send(Action::_ACTION_VOID_SHOW_ADS_FULLSCREEN); }
    void ShowPavenCrossInterstitial() { Send(Action::_ACTION_VOID_PAVEN_CROSS_INTERSTITIAL); }
    void ChartboostParentControlPass(bool didPass) {
        Send(Action::_ACTION_VOID_CB_PARENTCONTROL_RESULT, Join("", {didPass}));
    }

    // --- Videos that unlock something: a key names what

    Event<> onCallShowRewardedVideo;
    // Why none can be shown: 1 without a network, 2 when none is ready.
    Event<int> OnRewardedVideoNotReady;
    // With the key, and the tag and value of the host's answer.
    Event<const std::string&, int, const std::string&> OnRewardedVideoStart, OnRewardedVideoReward,
        OnRewardedVideoClose;
    Event<const std::string&> OnRewardedVideoLoaded, OnRewardedVideoLoadFail;

    bool IsRewardedVideoReady(bool /*removeRewardedVideoByAdsRemoved*/, const std::string& rvLockKey) {
        return Ask(Action::ACTION_RETSTR_REWARDEDVIDEO_IS_READY, rvLockKey) == "1";
    }
    virtual void ShowRewardedVideo(const std::string& rvLockKey, bool resetItemLocked);
    // What was unlocked is forgotten at the end of the run.
    bool IsRewardItemUnlocked(const std::string& rvLockKey) const;
    void SetRewardItemUnlocked(const std::string& rvLockKey, bool value) { unlocked_[rvLockKey] = value; }
    void ClearAllRewardItemUnlocked() { unlocked_.clear(); }
    // Of the last video that was shown.
    const std::string& GetLastRewardedVideoLockKey() const { return lastKey_; }

    // --- Lists, and adverts that the game draws itself

    Event<> OnFeedListShow, OnFeedListHide;
    Event<const std::string&> OnFeedListLoaded, OnFeedListLoadFail;

    void StartFeedList() { Send(Action::_ACTION_VOID_START_FEEDLIST); }
    void ShowFeedList(float x, float y, float width, float height) {
        Send(Action::_ACTION_VOID_SHOW_FEEDLIST,
             Join("|||",
                  {Part::WithCents(x), Part::WithCents(y), Part::WithCents(width), Part::WithCents(height)}));
    }
    void HideFeedList() { Send(Action::_ACTION_VOID_HIDE_FEEDLIST); }
    void ShowFloatAds(float x, float y) {
        Send(Action::_ACTION_VOID_SHOW_FLOATER_ADS, Join(",", {Part::WithCents(x), Part::WithCents(y)}));
    }
    void HideFloaterAds() { Send(Action::_ACTION_VOID_HIDE_FLOATER_ADS); }
    std::string GetNativeAdInfo() { return Ask(Action::ACTION_RETSTR_GET_NATIVE_AD_INFO); }
    void TryGetNativeAdInfo() { Send(Action::ACTION_VOID_CALLBACK_GET_NATIVE_AD_INFO); }
    void ReportNativeAdClick(const std::string& id) { Send(Action::ACTION_VOID_REPORT_NATIVE_AD_CLICK, id); }
    void ReportNativeAdShow(const std::string& id) { Send(Action::ACTION_VOID_REPORT_NATIVE_AD_SHOW, id); }
    void NavigateToMiniGame(const std::string& packageId) {
        Send(Action::ACTION_VOID_TO_MINIGAME, packageId);
    }

    // --- All of them

    // With the kind of advert that was touched, and what the host adds.
    Event<int, const std::string&> OnAdsClick;
    // With the kind of advert, the amount, its currency, the network, and nothing yet.
    Event<int, double, const std::string&, const std::string&, const std::string&> OnAdRevenue;
    Event<> OnShowGDPRDialog;

    void SetMaxUserID(const std::string& userID) { Send(Action::_ACTION_VOID_SET_MAX_USERID, userID); }
    void SetGDPRAdsConsent(bool consent) { Send(Action::_ACTION_VOID_SET_GDPR_CONSENT, Join("", {consent})); }
    GDPRConsentStatus GetGDPRAdsConsent();

 protected:
    // Tells the events what the host has answered. False when that is about something else.
    bool HearOfAdverts(int tag, const std::string& value, int action);

    // Is this a tap on the play button that a full page follows?
    bool IsPlayTapDue();
    void SendBanner(const std::string& adsId, char adSize, int x, int y);
    void PlayRewardedVideo(const std::string& rvLockKey, bool resetItemLocked);
    // The sizes where the host can't be asked.
    static engine::Vec2 UsualBannerSize(char adSize);

 private:
    void HearOfClick(const std::string& value) const;
    void HearOfRevenue(const std::string& json) const;
    // Whether a video can be shown now; if not, the listeners hear why.
    bool CanPlayVideo();

    std::string lastKey_;
    std::map<std::string, bool> unlocked_;
    bool shownOnPlayButton_ = false;
};

}  // namespace game::PAVEN
