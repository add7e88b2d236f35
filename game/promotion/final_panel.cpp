/*
 * Fills the end page of an advert and passes taps on to whoever opened it. SetData keeps the model
 * and the two callbacks; OnFirstFrame wires the buttons. The handlers read both callbacks and the
 * model at the moment of the tap, so a later SetData takes effect without new wiring, but one must
 * have come before the first tap.
 */
#include "game/promotion/final_panel.h"

#include <utility>

#include "engine/scene/scene_object.h"
#include "game/foundation/extensions.h"
#include "game/panels/i18n.h"
#include "game/promotion/g.h"
#include "game/promotion/interstitials.h"

namespace game {

COMPONENT(FinalPanel, "FinalPanel");

void FinalPanel::OnFirstFrame() {
    using PAVEN::Extensions::OnUpClick;
    playText->text = I18N::Get("TAP_TO_PLAY");
    OnUpClick(closeBtn->object(), [this](auto&, auto&) { onClickClose(); });
    const bool doScale = false;
    // The button and the background are of different types, so both go through their common base.
    // A tap on either is reported first and then played.
    for (Graphic* button : {static_cast<Graphic*>(playBtn.get()), static_cast<Graphic*>(bgImage.get())}) {
        OnUpClick(
            button->object(),
            [this](auto&, auto&) {
                ReportAction(model, MoreGame::G::AD_ACTION_CLICK);
                onClickPlay();
            },
            doScale);
    }
}

void FinalPanel::SetData(const DisplayInterstitialModel& advert, std::function<void()> whenClosed,
                         std::function<void()> whenPlayed) {
    model = advert;
    onClickClose = std::move(whenClosed);
    onClickPlay = std::move(whenPlayed);
    gameName->text = model.gameName;
    gameDesc->text = model.gameDesc;
    ShowKept(*gameIcon, model.gameIconUrl);
    ShowKept(*bgImage, model.bgUrl);
}

}  // namespace game
