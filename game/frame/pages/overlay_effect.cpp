/*
 * Fades one panel over the screen by mixing its colour further in each frame, on unscaled time.
 * Both overloads of Fade end in FadePanel, and the handle in fadeCoroutine lets a new fade replace
 * the running one.
 */
#include "game/frame/pages/overlay_effect.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "game/foundation/kept.h"
#include "game/frame/views/screen_panel.h"

namespace game {

COMPONENT(OverlayEffect, "OverlayEffect");

Ref<OverlayEffect> OverlayEffect::instance() { return FindOrKeep<OverlayEffect>("[OverlayEffect]"); }

void OverlayEffect::OnCreate() {
    constexpr int aboveAll = 32767;
    panelImage_ = AddScreenPanel(object(), aboveAll);
    panelImage_->object().active(false);
    Need<Canvas>().touchable = false;
}

RoutineHandle OverlayEffect::Fade(float r, float g, float b, float a, float duration) {
    return Fade(panelImage_->color, {r, g, b, a}, duration);
}

RoutineHandle OverlayEffect::Fade(Color from, Color to, float duration) {
    Restart(fadeCoroutine, FadePanel(from, to, duration));
    return fadeCoroutine;
}

Routine OverlayEffect::FadePanel(Color from, Color to, float duration) {
    panelImage_->object().active(true);
    float elapsed = 0;
    while (elapsed < duration) {
        elapsed += Clock::UnscaledDelta();
        // Held at 1, so that a long frame can't overshoot: 0.40 of 0.35 seconds gives 1.
        const float part = std::min(elapsed / duration, 1.0f);
        panelImage_->color = Mix(from, to, part);
        if (part < 1) co_await NextFrame();
    }
    // A sheet faded to alpha 0 is switched off; one with some alpha left stays up.
    panelImage_->object().active(to.a > 0);
}

}  // namespace game
