// Shows the makers' other games where the child is: for now, as adverts that fill the screen.
#pragma once

#include "engine/base/ref.h"
#include "game/bridge/qn_ad_utils.h"

namespace engine {
class SceneObject;
}

namespace game {

using namespace engine;

class PromoteUIManager {
 public:
    // One of the host's own adverts, or every fourth time one of ours, if there is any.
    static void ShowAds(PAVEN::QNAdUtils::ChartboostLevel location);

    // Opens the advert whose turn it is. False when there is none, or when one is still open.
    static bool ShowInterstitial();

 private:
    // The one that was opened last. It stays while pages come and go.
    static inline Ref<SceneObject> instertitialObject;
};

}  // namespace game
