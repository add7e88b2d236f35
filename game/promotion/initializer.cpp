#include "game/promotion/initializer.h"

#include "game/bridge/pv_native.h"
#include "game/promotion/promote_manager.h"

namespace game::PAVEN::MoreGame {

void Initializer::Init() {
    // When the game ends there is nobody left to ask.
    PVNative::IsMoreGameEnabledDelegate = [] {
        const Ref<PromoteManager> manager = PromoteManager::Instance();
        return manager && manager->isMoreGameEnabled();
    };
    PVNative::IsPromoteInterstitialReadyDelegate = [] {
        const Ref<PromoteManager> manager = PromoteManager::Instance();
        return manager && manager->isInterstitialReady();
    };
}

}  // namespace game::PAVEN::MoreGame
