/*
 * Serves the panels of full-screen adverts with what they share: messages in the host's format,
 * reports, links and pictures. Reports and pictures go through PromoteManager, messages and links
 * through PVNative.
 */
#include "game/promotion/interstitials.h"

#include <fmt/core.h>

#include "engine/base/log.h"
#include "game/bridge/discreet.h"
#include "game/bridge/pv_native.h"
#include "game/promotion/g.h"
#include "game/promotion/promote_manager.h"

namespace game {

using MoreGame::G;

// The host's messages are parts divided by "#$#", and the action goes as its number. An action of
// value 7 would give "0#$#crosspromote#$#7".
void TellAsHost(PAVEN::PVNativeAction::Code action) {
    PVNative::Instance().Native_Callback(fmt::format("0#$#crosspromote#$#{}", static_cast<int>(action)));
}

void ReportAction(const DisplayInterstitialModel& advert, const std::string& action) {
    const std::string nowhere;
    PromoteManager::Instance()->ReportAd(advert.packageName, action, advert.pictureId, G::AD_SOURCE_INNER,
                                         G::AD_SHOW_TYPE_INTER, G::AD_SOURCE_INNER, nowhere, advert.videoName,
                                         advert.videoId, advert.pictureName);
}

void OpenLink(const DisplayInterstitialModel& advert) {
    Log("OpenURL:<color=blue>{}</color>", Discreet(advert.appLink));
    const bool inApp = false;
    PVNative::Instance().OpenURL(advert.appLink, inApp);
}

// The two actions capture nothing and look the manager up when they run, so they may outlive this
// call. The address is set last, so that the image doesn't have it before it knows where to look
// and where to keep the result.
void ShowKept(WebImage& image, const std::string& url) {
    image.fetchImageAction = [](const std::string& from) {
        return PromoteManager::Instance()->GetTexture(from);
    };
    image.cacheImageAction = [](const Ref<Texture>& texture, const std::string& from, bool isDisposeTex) {
        PromoteManager::Instance()->OnTextureFetched(texture, from, isDisposeTex);
    };
    image.url = url;
}

}  // namespace game
