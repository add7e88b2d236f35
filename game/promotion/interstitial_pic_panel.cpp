/*
 * Shows an advert of one picture and takes it away again. SetData fills the panel, slides it in
 * and reports it as shown. Both a tap on the close button and a tap that plays end in Close, which
 * tells the host's listeners, slides the panel out and then destroys it through onClickClose.
 */
#include "game/promotion/interstitial_pic_panel.h"

#include <utility>

#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "game/foundation/extensions.h"
#include "game/panels/i18n.h"
#include "game/promotion/g.h"
#include "game/promotion/interstitials.h"

namespace game {

COMPONENT(InterstitialPicPanel, "InterstitialPicPanel");

// So far down, nothing of it is seen.
constexpr float below = -1000;

void InterstitialPicPanel::OnCreate() {
    using PAVEN::Extensions::OnUpClick;
    OnUpClick(close->object(), [this](auto&, auto&) { Start(Close()); });
    OnUpClick(image->object(), [this](auto&, auto&) { Play(); });
    OnUpClick(download->object(), [this](auto&, auto&) { Play(); });
}

void InterstitialPicPanel::SetData(const DisplayInterstitialModel& model) {
    // The model is copied into the handler, because the caller's reference may be gone by the time
    // of the tap.
    onClickPlay = [model] {
        ReportAction(model, MoreGame::G::AD_ACTION_CLICK);
        OpenLink(model);
    };
    onClickClose = [this] { Destroy(&object()); };
    ShowKept(*image, model.pictureId);
    button_en->object().active(!I18N::isChinese());
    button_zh->object().active(I18N::isChinese());

    container->object().localScale({1, 1});
    // It must start below the screen, so that SlideTo has a way to go: from -1000 up to 0 in 0.2
    // seconds.
    container->position({0, below});
    Start(SlideTo(0, Ease::OutCubic));
    ReportAction(model, MoreGame::G::AD_ACTION_SHOW);
}

void InterstitialPicPanel::Play() {
    // Another finger may have been on it when it was closed.
    if (isClosing_) return;
    if (onClickPlay) onClickPlay();
    Start(Close());
}

Routine InterstitialPicPanel::Close() {
    // Only the first call gets past here. The flag is never set back, so a second tap during the
    // slide neither tells the host again nor destroys the panel twice.
    if (std::exchange(isClosing_, true)) co_return;
    TellAsHost(PAVEN::PVNativeAction::_ACTION_VOID_CALLBACK_INTERSTITIAL_STOP);
    co_await SlideTo(below, Ease::InCubic);
    // This comes last, since it destroys the object on which this routine runs.
    if (onClickClose) onClickClose();
}

Routine InterstitialPicPanel::SlideTo(float height, Ease ease) {
    const Vec2 goal(0, height);
    mask->object().active(true);
    // A change of pages ends all movement.
    co_await Animate(container, &UiRect::position, &UiRect::position, goal, 0.2f)
        .Ease(ease)
        .Id("common_move");
    // The movement may have been ended halfway, so the goal is set outright before the mask lets
    // fingers through again.
    container->position(goal);
    mask->object().active(false);
}

}  // namespace game
