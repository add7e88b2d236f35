/*
 * Leads an advert through its two pages, of which one is active at a time. SetData gives each page
 * its callbacks: the first page's endings lead to the end page, closing the end page destroys the
 * whole panel, and playing on either opens the link.
 */
#include "game/promotion/interstitial_video_panel.h"

#include "engine/scene/scene_object.h"
#include "game/promotion/interstitials.h"

namespace game {

COMPONENT(InterstitialVideoPanel, "InterstitialVideoPanel");

void InterstitialVideoPanel::SetData(const DisplayInterstitialModel& advert) {
    model = advert;
    const auto tellClosed = [] {
        TellAsHost(PAVEN::PVNativeAction::_ACTION_VOID_CALLBACK_INTERSTITIAL_STOP);
    };
    // The handlers run long after SetData has returned, so they hold their own copy of tellClosed,
    // which is a local. The panel itself is held by pointer only.
    const auto end = [this, tellClosed] {
        tellClosed();
        ShowEnd(true);
    };
    const auto close = [this, tellClosed] {
        tellClosed();
        Destroy(&object());
    };
    const auto play = [this] { OnClickPlay(); };
    ShowKept(*bgImage, model.bgUrl);
    videoPanel->SetData(model, end, end, play);
    finalPanel->SetData(model, close, play);
}

void InterstitialVideoPanel::OnClickPlay() { OpenLink(model); }

void InterstitialVideoPanel::ShowEnd(bool isEnd) {
    videoPanel->object().active(!isEnd);
    finalPanel->object().active(isEnd);
}

}  // namespace game
