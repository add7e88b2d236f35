/*
 * Makes the ways in which views come and go, as routines to wait for. Scaling and moving work on
 * the child "View", while fading changes the CanvasGroup of the view as a whole. Each of these
 * starts a tween and then waits for the same time, so whoever awaits the routine goes on when the
 * motion is due to end.
 */
#include "game/frame/pages/transtion.h"

#include "engine/base/log.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/ui_rect.h"

namespace game {

namespace {

constexpr float seconds = 0.3f;
// A thing of no size at all has no place for its children.
constexpr float almostNothing = 0.0001f;

// The part that moves, free of what moved it.
Ref<SceneObject> TakeView(const Ref<SceneObject>& view) {
    const Ref<SceneObject> inner = view->FindChild("View");
    // A popup closed while it still opens would otherwise have two tweens pulling at one part. The
    // tweens below carry this child as their Id for that reason.
    KillTweens(inner);
    return inner;
}

Routine Scale(Ref<SceneObject> view, float from, float to, Ease ease) {
    const Ref<SceneObject> inner = TakeView(view);
    inner->localScale(Vec2{from});
    ScaleTo(inner, Vec2{to}, seconds).Ease(ease).Id(inner);
    co_await Seconds(seconds);
}

Routine Move(Ref<SceneObject> view, float to, Ease ease) {
    const Ref<SceneObject> inner = TakeView(view);
    const Ref<UiRect> rect = UiRect::Of(*inner);
    // Starts from where the part is now, so a sidebar turned back halfway doesn't jump. Only y is
    // driven; x is read again at each step and kept.
    Animate([rect] { return rect->position().y; },
            [rect](float y) {
                rect->position({rect->position().x, y});
            },
            to, seconds)
        .Ease(ease)
        .Id(inner)
        .Owner(inner);
    co_await Seconds(seconds);
}

Routine Fade(Ref<SceneObject> view, float to) {
    FadeTo(view->GetOrAdd<CanvasGroup>(), to, seconds);
    co_await Seconds(seconds);
}

}  // namespace

Routine Transtion::Active(View view) {
    view->active(true);
    co_await NextFrame();
}

Routine Transtion::Inactive(View view) {
    view->active(false);
    co_await NextFrame();
}

Routine Transtion::UIPopupScaleIn(View view) {
    Log("UIPopupScaleIn");
    return Scale(view, almostNothing, 1, Ease::OutBack);
}

Routine Transtion::UIPopupScaleOut(View view) {
    Log("UIPopupScaleOut");
    return Scale(view, 1, almostNothing, Ease::InBack);
}

Routine Transtion::UISidebarMoveIn(View view) {
    Log("UISidebarMoveIn2");
    return Move(view, 0, Ease::OutBack);
}

Routine Transtion::UISidebarMoveOut(View view) {
    Log("UISidebarMoveOut2");
    return Move(view, -1000, Ease::InBack);
}

Routine Transtion::UIFadeIn(View view) {
    Log("UIFadeIn");
    // Set at the call itself, before the routine runs, so the view doesn't show at full strength
    // first. UIFadeOut sets no start and fades from the present alpha.
    view->GetOrAdd<CanvasGroup>()->alpha(0);
    return Fade(view, 1);
}

Routine Transtion::UIFadeOut(View view) {
    Log("UIFadeOut");
    return Fade(view, 0);
}

}  // namespace game
