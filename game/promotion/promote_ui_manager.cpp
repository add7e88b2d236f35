/*
 * Opens full-screen adverts and keeps the large more-game buttons from sharing the screen with
 * other adverts. ShowInterstitial takes the advert in hand from PromoteManager, opens a panel for
 * it and passes the turn on. Apart from that, InitCallback has the host's events set flags, and
 * after each event CheckStatus counts what is on the screen and hides buttons or brings them back.
 * All state is static and lasts as long as the program.
 */
#include "game/promotion/promote_ui_manager.h"

#include <string>
#include <utility>

#include <fmt/core.h>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/screen/screen.h"
#include "game/bridge/pv_native.h"
#include "game/promotion/embeded_more_game_script.h"
#include "game/promotion/interstitial_pic_panel.h"
#include "game/promotion/interstitial_video_panel.h"
#include "game/promotion/interstitials.h"
#include "game/promotion/more_game_big_button.h"
#include "game/promotion/promote_manager.h"

namespace game {

// The draw comes first, so most calls leave our own queue alone. If ours can't be shown, the
// host's advert takes the turn.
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
    // Asked before the turn is given up below, while the advert in hand is still the one the model
    // was made from.
    const bool isVideo = promotion.isIntertitialVideo();
    const Vec2 screen = Screen::size();
    // A film on a wide screen gives "InterstitialPanelVid_L", a picture on an upright one
    // "InterstitialPanelPic_P".
    const std::string name =
        fmt::format("InterstitialPanel{}_{}", isVideo ? "Vid" : "Pic", screen.x > screen.y ? "L" : "P");
    const auto panel = Resources::Load<Template>(name);
    instertitialObject = panel ? panel->Make() : nullptr;
    // Leaving here keeps the advert's turn, so the next call tries it again.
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
    promotion.currentInterstitial(nullptr);
    return true;
}

// --- Room for other adverts

// The shop that wants it.
static bool IsShopStrict() { return PAVEN::PVNative::Instance().GetChannelName() == "GOOGLE_PLAY"; }

// Does its work once; a second round would add every listener twice. In other shops the flag stays
// false, but nothing is hooked up either.
void PromoteUIManager::InitCallback() {
    if (!IsShopStrict() || std::exchange(isHookedUp_, true)) return;
    const auto follow = [](auto& event, const std::string& name, bool& flag, bool isShown) {
        // The name is copied, as the listener outlives this call. The flag is held by reference,
        // which is sound because the flags are static. The listener takes whatever arguments an
        // event passes and ignores them.
        event.Add([=, &flag](auto&&...) {
            Log("PROMOTE: {}", name);
            flag = isShown;
            CheckStatus();
        });
    };
    PAVEN::PVNative& host = PAVEN::PVNative::Instance();
    follow(host.OnBannerShow, "OnBannerShow", isBannerShow, true);
    follow(host.OnBannerHide, "OnBannerHide", isBannerShow, false);
    follow(host.OnInterstitialStart, "OnInterstitialStart", isInterstitialShow, true);
    follow(host.OnInterstitialClose, "OnInterstitialStop", isInterstitialShow, false);
    follow(host.OnMoreGameShow, "OnMoreGameShow", isMoreGameShow, true);
    follow(host.OnMoreGameHide, "OnMoreGameHide", isMoreGameShow, false);
}

// A banner joining a visible button makes 1 + 1 = 2, so the button is hidden and remembered. When
// the banner goes, nothing is left, the count is 0, and the button returns. At a count of 1
// nothing changes.
void PromoteUIManager::CheckStatus() {
    const auto visible = EmbededMoreGameScript::GetAllVisibleBigMoreGame();
    moregameScripts.assign(visible.begin(), visible.end());
    // Overwrites what the host's event just set: the buttons actually visible decide, and the
    // event is only the occasion to look.
    isMoreGameShow = !moregameScripts.empty();
    showCount = isBannerShow + isMoreGameShow + isInterstitialShow;
    Log("PROMOTE: showing count = {}", showCount);
    if (showCount > 1) {
        for (const auto& button : moregameScripts) {
            Log("PROMOTE: close {}", button->object().name());
            button->object().active(false);
            closedScripts.push_back(button);
        }
    } else if (showCount == 0) {
        // The list is emptied before the loop, so a button hidden meanwhile would go on a new list
        // and not into the one being walked.
        for (const auto& button : std::exchange(closedScripts, {})) {
            // Its page may have gone while it was hidden.
            if (!button) continue;
            Log("PROMOTE: open {}", button->object().name());
            button->object().active(PAVEN::PVNative::Instance().IsMoreGameEnable());
        }
    }
}

// The count is that of the last event; outside the strict shop it isn't asked.
bool PromoteUIManager::isMoreGameCanShow() {
    const bool isEnabled = PromoteManager::Instance()->isMoreGameEnabled();
    return isEnabled && (!IsShopStrict() || showCount == 0);
}

}  // namespace game
