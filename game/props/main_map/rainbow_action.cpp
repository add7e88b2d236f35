/*
 * Draws the rainbow through _Progress of its material: Show runs it evenly from -1 to 1, waits,
 * and runs it back with the slot mirrored. Night is checked only at the start, so a rainbow under
 * way finishes.
 */
#include "game/props/main_map/rainbow_action.h"

#include "engine/motion/tween.h"
#include "game/sandbox/light/sun_and_moon.h"

namespace game {

COMPONENT(RainbowAction, "RainbowAction");

void RainbowAction::OnFirstFrame() {
    rainbowMat = mr->material();
    main_ = Need<Sandbox::SandboxObject>().mainSlot();
    // Needs rainbowMat from above, and keeps the rainbow hidden until the first Show.
    progress(-1);
}

void RainbowAction::ShowRainbow(float interval, float showTime, float fadeTime) {
    if (!Sandbox::SunAndMoon::isNight()) Start(Show(interval, showTime, fadeTime));
}

Routine RainbowAction::Show(float interval, float showTime, float fadeTime) {
    const auto to = [this](float end, float seconds) {
        return Animate(this, &RainbowAction::progress, &RainbowAction::progress, end, seconds)
            .Ease(Ease::Linear);
    };
    co_await to(1, showTime);
    // Mirrored, it shrinks towards the other end.
    main_->localScale({-1, 1});
    co_await Seconds(interval);
    co_await to(-1, fadeTime);
    // At -1 nothing is visible, so the turn back is not seen.
    main_->localScale({1, 1});
}

}  // namespace game
