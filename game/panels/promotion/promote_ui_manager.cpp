/*
 * Chooses between the host's full-screen adverts and our own, and opens ours. ShowAds draws a
 * number and turns to the host whenever ShowInterstitial returns false. ShowInterstitial takes a
 * model from PromoteManager, makes a panel from a template and hands it the model. The object kept
 * in instertitialObject blocks a second advert.
 */
#include "game/panels/promotion/promote_ui_manager.h"

#include <fmt/core.h>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/screen/screen.h"
#include "game/panels/promotion/interstitial_pic_panel.h"
#include "game/panels/promotion/interstitial_video_panel.h"
#include "game/panels/promotion/interstitials.h"
#include "game/panels/promotion/promote_manager.h"

namespace game {

void PromoteUIManager::ShowAds(PAVEN::QNAdUtils::ChartboostLevel location) {
    const bool isOurTurn = Random::Int(0, 4) == 0;
    if (isOurTurn && ShowInterstitial()) return;
    PAVEN::QNAdUtils::ShowChartboost(location);
}

bool PromoteUIManager::ShowInterstitial() {
    if (instertitialObject) return false;
    PromoteManager& promotion = *PromoteManager::Instance();
    const auto model = promotion.GetInterstitialDisplayModel();
    if (!model) {
        Log("INTERSTITIAL: failed to show interstitial <--- Not data or cached ready");
        return false;
    }
    const bool isVideo = promotion.isIntertitialVideo();
    const Vec2 screen = Screen::size();
    // A video on a 1920 by 1080 screen gives InterstitialPanelVid_L. A square screen counts as
    // upright and gets P.
    const std::string name =
        fmt::format("InterstitialPanel{}_{}", isVideo ? "Vid" : "Pic", screen.x > screen.y ? "L" : "P");
    const auto panel = Resources::Load<Template>(name);
    instertitialObject = panel ? panel->Make() : nullptr;
    if (!instertitialObject) {
        LogError("{} can't be opened", name);
        return false;
    }
    Scenes::Keep(instertitialObject.get());
    TellAsHost(PAVEN::PVNativeAction::_ACTION_VOID_CALLBACK_INTERSTITIAL_START);
    if (isVideo)
        instertitialObject->Need<InterstitialVideoPanel>().SetData(*model);
    else
        instertitialObject->Need<InterstitialPicPanel>().SetData(*model);
    // The turn passes on only once the panel has its data. A template that can't be opened returns
    // earlier, so the same advert stays next.
    promotion.currentInterstitial(nullptr);
    return true;
}

}  // namespace game
