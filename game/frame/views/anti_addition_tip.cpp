/*
 * Looks for a network and then for a registration on every 50th frame while antiAddition is set,
 * and adds up the time played on every frame while isUnderAgePlaying is set. At 3600 seconds the
 * counting stops and a notice appears, whose confirmation quits the game. While showNetError is
 * set, no further check is made, so the network question is not asked twice at once.
 */
#include "game/frame/views/anti_addition_tip.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "game/bridge/pv_native.h"
#include "game/frame/views/minor_restriction.h"

namespace game {

COMPONENT(RealNameAuthenticationScript, "RealNameAuthenticationScript");
COMPONENT(AntiAdditionTip, "AntiAdditionTip");

void AntiAdditionTip::OnFrame() {
    constexpr int framesBetweenChecks = 50;
    if (antiAddition && !showNetError && Clock::Frame() % framesBetweenChecks == 0) CheckRegistration();
    CountTime();
}

void AntiAdditionTip::CheckRegistration() {
    constexpr int overAllElse = 9999;
    if (!PVNative::Instance().IsNetworkAvailable()) return AskForNetwork();
    // Once made, the form is kept in realName, so later checks do not put a second one on top.
    if (realName || isSuccessResponse) return;
    const auto form = Resources::Load<Template>("RealNameAuthentication");
    if (!form) return;
    realName = form->Make();
    if (Canvas* canvas = realName->GetBelow<Canvas>()) canvas->order(overAllElse);
}

void AntiAdditionTip::AskForNetwork() {
    constexpr int networkQuestion = 3401;
    if (RealNameAuthenticationScript::IsRealNameAuthentication) return;
    showNetError = true;
    PVNative::Instance().ShowMessageBoxYesNo(
        "", "没有网络，请连接网络后再试。", networkQuestion,
        [tip = Ref<AntiAdditionTip>(this)](int tag, const std::string& answer) {
            if (tag != networkQuestion) return;
            if (answer != PVNative::Action::ACTION_RESULT_YES) return OnQuitClick();
            // The tip may have gone before the answer comes. Clearing the flag lets the next 50th
            // frame check again.
            if (tip) tip->showNetError = false;
            LogError("网络已连接,再次尝试");
        });
}

void AntiAdditionTip::CountTime() {
    constexpr float hour = 3600;
    if (!isUnderAgePlaying) {
        _lastRealtime = -1;
        return;
    }
    const double now = Clock::RealNow();
    // The first counted frame only sets the mark. From a mark of 100.0, a frame at 100.5 adds 0.5
    // seconds.
    if (_lastRealtime >= 0) playTime += static_cast<float>(now - _lastRealtime);
    _lastRealtime = now;
    if (playTime >= hour) ShowQuitTip();
}

// The notices outlive this, so what they call does too.

void AntiAdditionTip::ShowTimeLimit() {
    auto& notice = AOTUIPopupMinorRestriction::instance();
    notice.onConfirm.Add(OnQuitClick);
    notice.Show();
}

void AntiAdditionTip::ShowQuitTip() {
    // playTime stays as it is, so setting the flag again brings the notice back on the next frame.
    isUnderAgePlaying = false;
    auto& notice = AOTUIPopupMinorRestriction2::instance();
    notice.onConfirm.Add(OnQuitClick);
    notice.Show();
}

void AntiAdditionTip::OnQuitClick() {
    LogError("Application.Quiting...");
    PVNative::Instance().QuitApplication();
}

}  // namespace game
