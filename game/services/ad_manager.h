// Decides when an advert may be shown.
#pragma once

#include "game/foundation/singletons.h"

namespace game {

// None is ever shown yet.
class AdManager final : public MonoSingleton<AdManager> {
 public:
    bool isPlaying() const { return false; }
    // SCSource::interstitialSource tells first where the child is.
    void ShowInterstitial() {}
};

}  // namespace game
