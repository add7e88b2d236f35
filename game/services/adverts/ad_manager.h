// Decides when an advert may be shown, and tells the statistics what became of it.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/foundation/singletons.h"
#include "game/services/adverts/sc_source.h"
#include "game/services/analytics/sc_event.h"

namespace engine {
class Camera;
}

namespace game {

// The host has the adverts. While one plays the game is silent, and on one channel also dark.
class AdManager final : public MonoSingleton<AdManager> {
 public:
    // Waits the change of pages for it?
    bool isPlaying() const { return _isPlaying; }

    // SCSource::interstitialSource tells first where the child is.
    void ShowInterstitial();

    // Some shops want an advert with each button that leads home or is for grown-ups.
    static bool IsWantedWithButtons();
    // Shows one there.
    void ShowWithButton(EInterstitialSource source);

    // Between two adverts there is a pause, which begins anew with each.
    void RecordTimeSinceLastCloseInterstitial();
    void ResetTimeSinceLastCloseInterstitial() { _timeSinceLastCloseInterstitial.reset(); }
    bool CheckWithinTimeSinceLastInterstitial() const;

    void Init() override;
    void OnLateFrame() override;

 private:
    void OnWillGotoPage();
    void ListenToHost();
    void ListenToLists();

    void BeginPlaying();
    void EndPlaying();
    // The volume comes back with EndPlaying.
    void Mute();

    using Failure = Sablecrest::AdsFailReason;
    static void TrackAds(ESCEvent event, ESCAdsAction action, Failure failed = Failure::None);
    // Also tells what the advert has earned.
    static void TrackAds(ESCEvent event, ESCAdsAction action, const std::string& adNetwork, double adRevenue);

    bool _isPlaying = false;
    float _playingTime = 0;
    // Those that show nothing for now, and what they saw before.
    struct Blanked {
        Ref<Camera> camera;
        uint32_t layers;
    };
    std::vector<Blanked> _cameras;
    std::optional<float> volumeBefore_;
    std::optional<double> _timeSinceLastCloseInterstitial;
    std::string _adNetwork;
    double _interstitialVideoRevenue = 0, _rewardedVideoRevenue = 0;
};

class InitAD {
 public:
    // Makes the manager listen. Called once, when the first scene has come.
    static void Init() { AdManager::Instance()->Startup(); }
};

}  // namespace game
