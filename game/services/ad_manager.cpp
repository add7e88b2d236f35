#include "game/services/ad_manager.h"

#include "game/bridge/pv_native.h"

namespace game {

COMPONENT(AdManager, "AdManager");

bool AdManager::IsWantedWithButtons() {
    const std::string channel = PVNative::Instance().GetChannelName();
    return channel == "XYX233" || channel == "HUAWEI_GAME" || channel == "HONOR";
}

void AdManager::ShowWithButton(EInterstitialSource source) {
    if (!IsWantedWithButtons()) return;
    SCSource::interstitialSource = source;
    ShowInterstitial();
}

}  // namespace game
