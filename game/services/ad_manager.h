// Decides when an advert may be shown.
#pragma once

#include "game/foundation/singletons.h"
#include "game/services/sc_source.h"

namespace game {

// None is ever shown yet.
class AdManager final : public MonoSingleton<AdManager> {
 public:
    bool isPlaying() const { return false; }
    // SCSource::interstitialSource tells first where the child is.
    void ShowInterstitial() {}

    // Some shops want an advert with each button that leads home or is for grown-ups.
    static bool IsWantedWithButtons();
    // Shows one there.
    void ShowWithButton(EInterstitialSource source);
};

}  // namespace game
