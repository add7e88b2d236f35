// Shows the makers' other games where the child is, as adverts that fill the screen, and lets the large
// buttons that lead to them make room for other adverts.
#pragma once

#include <vector>

#include "engine/base/ref.h"
#include "game/bridge/qn_ad_utils.h"

namespace engine {
class SceneObject;
}

namespace game {

using namespace engine;

class MoreGameBigButton;

class PromoteUIManager {
 public:
    // One of the host's own adverts, or every fourth time one of ours, if there is any.
    static void ShowAds(PAVEN::QNAdUtils::ChartboostLevel location);

    // Opens the advert whose turn it is. False when there is none, or when one is still open.
    static bool ShowInterstitial();

    // From now on, no large button shares the screen with a banner or an advert that fills it. Only one shop
    // wants that; elsewhere nothing happens.
    static void InitCallback();
    // Is there room for a large button now, and something to show?
    static bool isMoreGameCanShow();

 private:
    // Hides the large buttons, or shows them again, by what else is on the screen.
    static void CheckStatus();

    // The one that was opened last. It stays while pages come and go.
    static inline Ref<SceneObject> instertitialObject;

    // What is on the screen, and how many kinds of it.
    static inline bool isBannerShow = false, isMoreGameShow = false, isInterstitialShow = false;
    static inline int showCount = 0;
    // The large buttons that can be seen, and those that were hidden here.
    static inline std::vector<Ref<MoreGameBigButton>> moregameScripts, closedScripts;
    static inline bool isHookedUp_ = false;
};

}  // namespace game
