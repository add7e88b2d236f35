/*
 * Keeps the button at scale zero until loading has ended, then shows it if the page is one of its
 * own. A filled hiddenScale_ means that it is still hidden; Init empties it when it gives the
 * scale back.
 */
#include "game/frame/buttons/more_game_controller.h"

#include <utility>

#include "engine/motion/sequence.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/ui_rect.h"
#include "game/foundation/data_page.h"
#include "game/frame/pages/function.h"

namespace game {

COMPONENT(MoreGameController, "MoreGameController");

void MoreGameController::OnCreate() { _isBig = object().name().find("Big") != std::string::npos; }

void MoreGameController::OnFirstFrame() {
    if (_isBig) PlayShakeRotateEffect(object(), 1.5f, 5, 12, 5);
    hiddenScale_ = object().localScale();
    // Scale zero hides the button while its object stays active, so Init can go on waiting.
    object().localScale({0, 0});
    UiRect::Of(object()).ignoresLayout = true;
    Start(Init());
}

void MoreGameController::OnEnable() {
    // It was switched off while it still waited for its page.
    if (hiddenScale_) Start(Init());
}

void MoreGameController::PlayShakeRotateEffect(Ref<SceneObject> target, float duration, float power,
                                               int count, float delaytime) {
    if (!target) return;
    const std::string id = fmt::format("ShakeRotateEffect{}", target->id());
    // The old shake goes before localRotation is read below, as a tilt in mid-shake would
    // otherwise be taken for the rotation at rest.
    KillTweens(id);
    Sequence()
        .Append(PunchRotation(target, power * 6, duration, static_cast<float>(count)))
        .Wait(delaytime)
        .Loop(Endless)
        .Id(id)
        .Owner(target)
        .OnEnded([target, atRest = target->localRotation()] {
            if (target) target->localRotation(atRest);
        });
}

Routine MoreGameController::Init() {
    co_await Until([] { return !Function::isLoading(); });
    if (!BelongsHere()) co_return;
    object().localScale(*std::exchange(hiddenScale_, std::nullopt));
    UiRect::Of(object()).ignoresLayout = false;
}

bool MoreGameController::BelongsHere() const {
    const PageNumber page = DataPage::instance().currentPage();
    if (_isBig) return page == PageNumber::P000 || page == PageNumber::P001;
    // A range in the order of the enumerators, so a page placed between these two would count as
    // well.
    return page >= PageNumber::P003 && page <= PageNumber::P008;
}

}  // namespace game
