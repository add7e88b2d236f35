/*
 * Shows a game's name, icon and description, and counts down before the skip button appears.
 * `SetData` has to come before the first frame, because the countdown started there reads the
 * delay from `model`.
 */
#include "game/promotion/video_play_panel.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include <fmt/core.h>

#include "engine/scene/scene_object.h"
#include "game/foundation/extensions.h"
#include "game/panels/i18n.h"
#include "game/promotion/interstitials.h"

namespace game {

COMPONENT(VideoPlayPanel, "VideoPlayPanel");

void VideoPlayPanel::OnFirstFrame() {
    using PAVEN::Extensions::OnUpClick;
    playText->text = I18N::Get("TAP_TO_PLAY");
    skipText->text = I18N::Get("SKIP");
    // The lambda looks up `onClickPlay` at the tap, not now, so a later `SetData` still takes
    // effect. It must not be empty by then, or the call throws.
    OnUpClick(playBtn->object(), [this](auto&, auto&) { onClickPlay(); });
    OnUpClick(skipBtn->object(), [this](auto&, auto&) { onClickSkip(); });
    Start(CountDown());
}

void VideoPlayPanel::SetData(const DisplayInterstitialModel& advert, std::function<void()> whenFinished,
                             std::function<void()> whenSkipped, std::function<void()> whenPlayed) {
    model = advert;
    onVideoFinished = std::move(whenFinished);
    onClickSkip = std::move(whenSkipped);
    onClickPlay = std::move(whenPlayed);
    gameName->text = model.gameName;
    gameDesc->text = model.gameDesc;
    ShowKept(*gameIcon, model.gameIconUrl);
}

Routine VideoPlayPanel::CountDown() {
    // No server may hold a child longer.
    constexpr float longest = 60;
    timeBtn->object().active(true);
    skipBtn->object().active(false);
    // A delay of 2.5 shows 3, 2, 1 and waits 1, 1 and 0.5 seconds. With 0 or less, the way on is
    // open at once.
    for (float left = std::min(model.videoSkipDelay, longest); left > 0; left -= 1) {
        timeText->text = fmt::format("{:.0f}", std::ceil(left));
        co_await Seconds(std::min(left, 1.0f));
    }
    timeBtn->object().active(false);
    skipBtn->object().active(true);
}

}  // namespace game
